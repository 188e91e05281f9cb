import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { tokens } from '@/components/onboarding/kit';
import { CheckRow, NoneCard } from '@/components/onboarding/steps/CheckRow';
import { CKDPanel } from '@/components/onboarding/steps/CKDPanel';
import { GroupTitle } from '@/components/onboarding/steps/GroupTitle';
import { conditionsTexts } from '@/components/onboarding/steps/health-texts';
import { ScrollPage, type StepProps, textsOf, toggled } from '@/components/onboarding/steps/page';
import { HEALTH_CONDITION_OPTIONS } from '@/constants/onboarding/health-conditions';
import { haptic } from '@/lib/platform/haptics';

interface Props extends StepProps {
  conditions: string[];
  setConditions: (conditions: string[]) => void;
  ckdEgfr: number | null;
  setCkdEgfr: (egfr: number | null) => void;
  ckdAcr: number | null;
  setCkdAcr: (acr: number | null) => void;
}

const GROUPS = [...new Set(HEALTH_CONDITION_OPTIONS.map(({ groupEn }) => groupEn))].map((group) =>
  HEALTH_CONDITION_OPTIONS.filter(({ groupEn }) => groupEn === group),
);

export function StepHealthConditions(props: Props) {
  const { zh, isDark, conditions, setConditions, ckdEgfr, setCkdEgfr, ckdAcr, setCkdAcr } = props;
  const t = textsOf(zh, conditionsTexts);
  const { border } = tokens(isDark);
  return (
    <ScrollPage title={t.title} subtitle={t.subtitle}>
      <NoneCard isDark={isDark} label={t.none} keys={conditions} setKeys={setConditions} />
      {GROUPS.map((group) => (
        <View key={group[0].groupEn}>
          <GroupTitle isDark={isDark}>{zh ? group[0].groupZh : group[0].groupEn}</GroupTitle>
          {group.map(({ key, ...label }) => (
            <Fragment key={key}>
              <CheckRow
                isDark={isDark}
                label={zh ? label.zh : label.en}
                checked={conditions.includes(key)}
                onPress={() => {
                  haptic('selection');
                  setConditions(toggled(conditions, key));
                }}
                style={[styles.row, { borderColor: border }]}
              />
              {key === 'kidney_disease' && conditions.includes(key) && (
                <CKDPanel
                  {...{ zh, isDark }}
                  egfr={ckdEgfr}
                  setEgfr={setCkdEgfr}
                  acr={ckdAcr}
                  setAcr={setCkdAcr}
                />
              )}
            </Fragment>
          ))}
        </View>
      ))}
    </ScrollPage>
  );
}

const styles = StyleSheet.create({ row: { borderBottomWidth: StyleSheet.hairlineWidth } });

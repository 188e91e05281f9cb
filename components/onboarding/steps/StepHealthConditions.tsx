/*
 * Lets the user tick health conditions, listed under group headings, with a card for having none
 * above them. The headings and their options are computed once from HEALTH_CONDITION_OPTIONS when
 * the module loads. Rows and card work on the same list of keys, which the caller owns. Ticking
 * kidney_disease also opens a panel for two kidney values right below that row.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTokens } from '@/components/onboarding/kit';
import { CheckRow, NoneCard } from '@/components/onboarding/steps/CheckRow';
import { CKDPanel } from '@/components/onboarding/steps/CKDPanel';
import { GroupTitle } from '@/components/onboarding/steps/GroupTitle';
import { conditionsTexts } from '@/components/onboarding/steps/health-texts';
import { ScrollPage, toggled } from '@/components/onboarding/steps/page';
import { HEALTH_CONDITION_OPTIONS } from '@/constants/onboarding/health-conditions';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { haptic } from '@/lib/platform/haptics';

/**
 * The two kidney values are separate from the list of conditions, and null stands for a value that
 * is not given.
 */
interface Props {
  conditions: string[];
  setConditions: (conditions: string[]) => void;
  ckdEgfr: number | null;
  setCkdEgfr: (egfr: number | null) => void;
  ckdAcr: number | null;
  setCkdAcr: (acr: number | null) => void;
}

/**
 * A Set keeps the order of first insertion, so groups appear in the order in which the options
 * first mention them. Each name comes from the options themselves, so options[0] exists, and its
 * groupZh becomes the Chinese heading of the whole group.
 */
const GROUPS = [...new Set(HEALTH_CONDITION_OPTIONS.map(({ groupEn }) => groupEn))].map((en) => {
  const options = HEALTH_CONDITION_OPTIONS.filter(({ groupEn }) => groupEn === en);
  return { title: { zh: options[0].groupZh, en }, options };
});

export function StepHealthConditions(props: Props) {
  const { conditions, setConditions, ckdEgfr, setCkdEgfr, ckdAcr, setCkdAcr } = props;
  const t = useTexts(conditionsTexts);
  const language = useLanguage();
  const { border } = useTokens();
  return (
    <ScrollPage title={t.title} subtitle={t.subtitle}>
      <NoneCard label={t.none} keys={conditions} setKeys={setConditions} />
      {GROUPS.map(({ title, options }) => (
        <View key={title.en}>
          <GroupTitle>{title[language]}</GroupTitle>
          {options.map(({ key, ...label }) => (
            <Fragment key={key}>
              <CheckRow
                label={label[language]}
                checked={conditions.includes(key)}
                onPress={() => {
                  haptic('selection');
                  // Replaces the list through the setter and touches nothing else: unticking
                  // kidney_disease hides the panel, but this handler leaves both kidney values as
                  // they are.
                  setConditions(toggled(conditions, key));
                }}
                style={[styles.row, { borderColor: border }]}
              />
              {key === 'kidney_disease' && conditions.includes(key) && (
                <CKDPanel egfr={ckdEgfr} setEgfr={setCkdEgfr} acr={ckdAcr} setAcr={setCkdAcr} />
              )}
            </Fragment>
          ))}
        </View>
      ))}
    </ScrollPage>
  );
}

const styles = StyleSheet.create({ row: { borderBottomWidth: StyleSheet.hairlineWidth } });

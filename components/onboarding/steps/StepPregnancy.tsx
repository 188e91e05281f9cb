import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { tokens } from '@/components/onboarding/kit';
import { ChoiceChip } from '@/components/onboarding/steps/ChoiceChip';
import { DateRow } from '@/components/onboarding/steps/DateRow';
import { FormerWeight } from '@/components/onboarding/steps/FormerWeight';
import { pregnancyTexts } from '@/components/onboarding/steps/health-texts';
import { ScrollPage, type StepProps, textsOf, toggled } from '@/components/onboarding/steps/page';
import {
  ReproductiveModeIconBreastfeeding,
  ReproductiveModeIconNone,
  ReproductiveModeIconPregnant,
} from '@/components/onboarding/steps/reproductive-icons';
import { AppText } from '@/components/ui/AppText';
import {
  POSTPARTUM_CONDITION_OPTIONS,
  PREGNANCY_COMPLICATION_OPTIONS,
} from '@/constants/onboarding/pregnancy';
import { AppFonts } from '@/constants/theme';
import { useToday } from '@/hooks/useToday';
import type { WeightUnit } from '@/lib/onboarding/answers';
import { birthDates, dueDates } from '@/lib/onboarding/pregnancy-answers';
import { leaveField } from '@/lib/platform/keyboard';
import type { FeedingType, ReproductiveMode } from '@/lib/tables/profile-row';

interface Props extends StepProps {
  weightUnit: WeightUnit;
  setWeightUnit: (unit: WeightUnit) => void;
  reproductiveMode: ReproductiveMode;
  setReproductiveMode: (mode: ReproductiveMode) => void;
  /** YYYY-MM-DD or empty, as is the other date */
  dueDate: string;
  setDueDate: (date: string) => void;
  /** kg */
  prePregnancyWeight: number | null;
  setPrePregnancyWeight: (kg: number) => void;
  fetusCount: number;
  setFetusCount: (count: number) => void;
  babyBirthDate: string;
  setBabyBirthDate: (date: string) => void;
  feedingType: FeedingType;
  setFeedingType: (type: FeedingType) => void;
  pregnancyComplications: string[];
  setPregnancyComplications: (complications: string[]) => void;
}

const MODES = [
  { key: 'none', Icon: ReproductiveModeIconNone },
  { key: 'pregnant', Icon: ReproductiveModeIconPregnant },
  { key: 'breastfeeding', Icon: ReproductiveModeIconBreastfeeding },
] as const;

export function StepPregnancy(props: Props) {
  const { zh, isDark, reproductiveMode: mode, setReproductiveMode } = props;
  const t = textsOf(zh, pregnancyTexts);
  const changeMode = async (next: ReproductiveMode) => {
    // A weight that is still being typed counts, too.
    await leaveField();
    setReproductiveMode(next);
  };
  return (
    <ScrollPage title={t.title} subtitle={t.subtitle}>
      <View role="radiogroup" aria-label={t.title} style={styles.choices}>
        {MODES.map(({ key, Icon }) => (
          <ChoiceChip
            key={key}
            {...{ isDark }}
            wide
            role="radio"
            look="green"
            icon={(color) => <Icon color={color} />}
            label={t[key]}
            chosen={key === mode}
            onPress={() => void changeMode(key)}
          />
        ))}
      </View>
      {mode === 'pregnant' && <Pregnancy {...props} />}
      {mode === 'breastfeeding' && <Breastfeeding {...props} />}
    </ScrollPage>
  );
}

function Pregnancy(props: Props) {
  const { zh, isDark, dueDate, setDueDate, fetusCount, setFetusCount } = props;
  const t = textsOf(zh, pregnancyTexts);
  const [today] = useState(useToday());
  return (
    <View style={styles.block}>
      <DateRow
        {...{ zh, isDark, today }}
        {...dueDates(today)}
        label={t.dueDate}
        date={dueDate}
        onDate={setDueDate}
        months={{ back: 1, ahead: 12 }}
      />
      <FormerWeight
        {...{ zh, isDark }}
        kg={props.prePregnancyWeight}
        setKg={props.setPrePregnancyWeight}
        unit={props.weightUnit}
        setUnit={props.setWeightUnit}
      />
      <OneOf
        isDark={isDark}
        title={t.fetuses}
        options={[
          { key: 1, label: t.single },
          { key: 2, label: t.twins },
          { key: 3, label: t.multiples },
        ]}
        value={fetusCount}
        onChange={setFetusCount}
      />
      <Complications {...props} title={t.complications} options={PREGNANCY_COMPLICATION_OPTIONS} />
    </View>
  );
}

function Breastfeeding(props: Props) {
  const { zh, isDark, babyBirthDate, setBabyBirthDate, feedingType, setFeedingType } = props;
  const t = textsOf(zh, pregnancyTexts);
  const [today] = useState(useToday());
  return (
    <View style={styles.block}>
      <DateRow
        {...{ zh, isDark, today }}
        {...birthDates(today)}
        label={t.birthDate}
        date={babyBirthDate}
        onDate={setBabyBirthDate}
        months={{ back: 13, ahead: 13 }}
      />
      <OneOf
        isDark={isDark}
        title={t.feeding}
        options={[
          { key: 'exclusive', label: t.exclusive },
          { key: 'mixed', label: t.mixed },
          { key: 'formula', label: t.formula },
        ]}
        value={feedingType}
        onChange={setFeedingType}
      />
      <Complications {...props} title={t.postpartum} options={POSTPARTUM_CONDITION_OPTIONS} />
    </View>
  );
}

interface GroupProps {
  isDark: boolean;
  title: string;
  role: 'radiogroup' | 'group';
  children: ReactNode;
}

const Group = ({ isDark, title, role, children }: GroupProps) => (
  <View role={role} aria-label={title} style={styles.group}>
    <AppText aria-hidden style={[styles.caption, { color: tokens(isDark).sub }]}>
      {title}
    </AppText>
    <View style={styles.choices}>{children}</View>
  </View>
);

interface OneOfProps<Key> {
  isDark: boolean;
  title: string;
  options: readonly { key: Key; label: string }[];
  value: Key;
  onChange: (key: Key) => void;
}

const OneOf = <Key extends string | number>(props: OneOfProps<Key>) => {
  const { isDark, title, options, value, onChange } = props;
  return (
    <Group {...{ isDark, title }} role="radiogroup">
      {options.map(({ key, label }) => (
        <ChoiceChip
          key={key}
          {...{ isDark, label }}
          wide
          role="radio"
          look="green"
          chosen={key === value}
          onPress={() => onChange(key)}
        />
      ))}
    </Group>
  );
};

interface ComplicationsProps extends Props {
  title: string;
  options: typeof PREGNANCY_COMPLICATION_OPTIONS;
}

const Complications = ({ zh, isDark, title, options, ...props }: ComplicationsProps) => (
  <Group {...{ isDark, title }} role="group">
    {options.map(({ key, ...label }) => (
      <ChoiceChip
        key={key}
        isDark={isDark}
        role="checkbox"
        look="green"
        label={zh ? label.zh : label.en}
        chosen={props.pregnancyComplications.includes(key)}
        onPress={() => props.setPregnancyComplications(toggled(props.pregnancyComplications, key))}
      />
    ))}
  </Group>
);

const styles = StyleSheet.create({
  block: { gap: 14, marginTop: 18 },
  group: { gap: 8, marginTop: 4 },
  caption: { fontSize: 13, lineHeight: 19, fontFamily: AppFonts.bold },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});

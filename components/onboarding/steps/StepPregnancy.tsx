/*
 * Asks whether the user is pregnant, breastfeeding or neither, and opens the further questions
 * that belong to the answer. StepPregnancy draws the three modes and passes all its props on to
 * the Pregnancy or the Breastfeeding part, of which at most one is mounted. Every answer lives
 * with the caller and is changed through its setter. The only local state is the day on which a
 * part was opened, from which its date limits follow.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ChoiceRow } from '@/components/onboarding/steps/ChoiceRow';
import { DateRow } from '@/components/onboarding/steps/DateRow';
import { FormerWeight } from '@/components/onboarding/steps/FormerWeight';
import { GroupTitle } from '@/components/onboarding/steps/GroupTitle';
import { pregnancyTexts } from '@/components/onboarding/steps/health-texts';
import { ScrollPage } from '@/components/onboarding/steps/page';
import {
  ReproductiveModeIconBreastfeeding,
  ReproductiveModeIconNone,
  ReproductiveModeIconPregnant,
} from '@/components/onboarding/steps/reproductive-icons';
import { ToggleChips } from '@/components/onboarding/steps/ToggleChips';
import {
  POSTPARTUM_CONDITION_OPTIONS,
  PREGNANCY_COMPLICATION_OPTIONS,
} from '@/constants/onboarding/pregnancy';
import { useTexts } from '@/hooks/useTexts';
import { useToday } from '@/hooks/useToday';
import type { WeightUnit } from '@/lib/onboarding/answers';
import { birthDates, dueDates } from '@/lib/onboarding/pregnancy-answers';
import type { FeedingType, ReproductiveMode } from '@/lib/tables/profile-row';

/**
 * Holds the answers of both parts at once, so the values of the part that is not shown stay with
 * the caller.
 */
interface Props {
  weightUnit: WeightUnit;
  setWeightUnit: (unit: WeightUnit) => void;
  reproductiveMode: ReproductiveMode;
  setReproductiveMode: (mode: ReproductiveMode) => void;
  /** YYYY-MM-DD, or empty, like `babyBirthDate` */
  dueDate: string;
  setDueDate: (date: string) => void;
  /** kg */
  prePregnancyWeight: number | null;
  setPrePregnancyWeight: (kg: number) => void;
  /**
   * The choices offered are 1, 2 and 3, where 3 is the row for multiples.
   */
  fetusCount: number;
  setFetusCount: (count: number) => void;
  babyBirthDate: string;
  setBabyBirthDate: (date: string) => void;
  feedingType: FeedingType;
  setFeedingType: (type: FeedingType) => void;
  /**
   * Shared by both parts: each shows its own options but reads and writes this one list.
   */
  pregnancyComplications: string[];
  setPregnancyComplications: (complications: string[]) => void;
}

/**
 * The keys serve twice, as the stored mode and as the names of the labels in pregnancyTexts. A new
 * mode needs a text under the same key.
 */
const MODES = [
  { key: 'none', Icon: ReproductiveModeIconNone },
  { key: 'pregnant', Icon: ReproductiveModeIconPregnant },
  { key: 'breastfeeding', Icon: ReproductiveModeIconBreastfeeding },
] as const;

export function StepPregnancy(props: Props) {
  const { reproductiveMode: mode, setReproductiveMode } = props;
  const t = useTexts(pregnancyTexts);
  return (
    <ScrollPage title={t.title} subtitle={t.subtitle}>
      <ChoiceRow
        title={t.title}
        options={MODES.map(({ key, Icon }) => ({
          key,
          label: t[key],
          // The row passes in the colour, so the icon can follow the state in which the row draws
          // it.
          icon: (color) => <Icon color={color} />,
        }))}
        value={mode}
        onChange={setReproductiveMode}
      />
      {mode === 'pregnant' && <Pregnancy {...props} />}
      {mode === 'breastfeeding' && <Breastfeeding {...props} />}
    </ScrollPage>
  );
}

function Pregnancy(props: Props) {
  const { dueDate, setDueDate, fetusCount, setFetusCount } = props;
  const t = useTexts(pregnancyTexts);
  // useState takes its argument only on the first render, so the day stays fixed while this part
  // is mounted, even if useToday returns a new one after midnight. The limits from dueDates then
  // do not move while the user is choosing. Leaving the mode and coming back mounts the part again
  // and takes the current day.
  const [today] = useState(useToday());
  return (
    <>
      <View style={styles.cards}>
        <DateRow
          today={today}
          {...dueDates(today)}
          label={t.dueDate}
          date={dueDate}
          onDate={setDueDate}
          months={{ back: 1, ahead: 12 }}
        />
        <FormerWeight
          kg={props.prePregnancyWeight}
          setKg={props.setPrePregnancyWeight}
          unit={props.weightUnit}
          setUnit={props.setWeightUnit}
        />
      </View>
      <GroupTitle>{t.fetuses}</GroupTitle>
      <ChoiceRow
        title={t.fetuses}
        options={[
          { key: 1, label: t.single },
          { key: 2, label: t.twins },
          { key: 3, label: t.multiples },
        ]}
        value={fetusCount}
        onChange={setFetusCount}
      />
      <GroupTitle>{t.complications}</GroupTitle>
      <ToggleChips
        look="green"
        options={PREGNANCY_COMPLICATION_OPTIONS}
        keys={props.pregnancyComplications}
        setKeys={props.setPregnancyComplications}
      />
    </>
  );
}

/**
 * Built like Pregnancy, but the date is the baby's birth and its limits come from birthDates. The
 * chips at the end offer the postpartum options and still store into pregnancyComplications, so a
 * key set in the other mode remains in the list.
 */
function Breastfeeding(props: Props) {
  const { babyBirthDate, setBabyBirthDate, feedingType, setFeedingType } = props;
  const t = useTexts(pregnancyTexts);
  // Fixed at mounting, for the same reason as in Pregnancy.
  const [today] = useState(useToday());
  return (
    <>
      <View style={styles.cards}>
        <DateRow
          today={today}
          {...birthDates(today)}
          label={t.birthDate}
          date={babyBirthDate}
          onDate={setBabyBirthDate}
          months={{ back: 13, ahead: 13 }}
        />
      </View>
      <GroupTitle>{t.feeding}</GroupTitle>
      <ChoiceRow
        title={t.feeding}
        options={[
          { key: 'exclusive', label: t.exclusive },
          { key: 'mixed', label: t.mixed },
          { key: 'formula', label: t.formula },
        ]}
        value={feedingType}
        onChange={setFeedingType}
      />
      <GroupTitle>{t.postpartum}</GroupTitle>
      <ToggleChips
        look="green"
        options={POSTPARTUM_CONDITION_OPTIONS}
        keys={props.pregnancyComplications}
        setKeys={props.setPregnancyComplications}
      />
    </>
  );
}

const styles = StyleSheet.create({ cards: { gap: 14, marginTop: 18 } });

/*
 * Turns the stored pregnancy and breastfeeding columns into texts for display. Small functions
 * each work out one fact, such as the status, the week or the months since birth, and
 * `pregnancyDetails` combines them into label and value rows. The current time and the text table
 * come in as arguments. Null stands for an unknown value throughout, and it is left to the caller
 * how to show it.
 */
import type { texts } from '@/components/profile/texts';
import { fmt, type I18nTable } from '@/constants/i18n';
import type { Texts } from '@/hooks/useTexts';
import { completedWeeks, monthsSince, trimesterOfWeek } from '@/lib/dates/pregnancy-dates';
import type { PregnancyProfile } from '@/lib/nutrition/pregnancy';
import type { PregnancyComplication } from '@/lib/tables/profile-row';

type ProfileTexts = Texts<typeof texts>;

/** The conditions in the order in which they are offered, with the names of their texts. */
export const CONDITIONS = [
  ['gdm', 'gestationalDiabetes'],
  ['hypertension', 'gestationalHypertension'],
  ['preeclampsia', 'preeclampsia'],
  ['anemia', 'pregnancyAnemia'],
  ['hyperemesis', 'hyperemesis'],
  ['sleep_apnea', 'sleepApnea'],
  ['preterm_labor', 'pretermLabor'],
  ['infections', 'infections'],
  ['pregnancy_loss', 'pregnancyLoss'],
  ['mental_health', 'mentalHealthPreg'],
] as const satisfies [PregnancyComplication, keyof I18nTable][];

/** The conditions that are offered during breastfeeding. */
export const POSTPARTUM: readonly PregnancyComplication[] = ['infections', 'mental_health'];

/**
 * A key that is not in `CONDITIONS` is shown as it is stored, so it does not vanish from the list.
 */
const conditionName = (key: string, t: I18nTable): string => {
  const name = CONDITIONS.find(([known]) => known === key)?.[1];
  return name ? t[name] : key;
};

/**
 * A mode that is neither of the two, null included, reads as not pregnant.
 */
export function statusOf({ reproductive_mode: mode }: PregnancyProfile, t: ProfileTexts): string {
  if (mode === 'pregnant') return t.reproductiveModePregnant;
  return mode === 'breastfeeding' ? t.reproductiveModeBreastfeeding : t.notPregnant;
}

/** The week, such as 19⁺2, and the trimester. Null without a due date. */
export function pregnancyStage(dueDate: string | null | undefined, now: Date, t: I18nTable) {
  const since = completedWeeks(dueDate, now);
  // `since` is an object, so week 0 passes this test. Only a missing result ends here.
  if (!since) return null;
  // The number also forms the key of its text: 2 picks `trimester2`.
  const trimester = trimesterOfWeek(since.week);
  return {
    week: fmt(t.pregnancyWeekDayLabel, { w: since.week, d: since.day }),
    trimester,
    trimesterName: t[`trimester${trimester}`],
  };
}

export function monthsPostpartum(birthDate: string | null | undefined, now: Date, t: I18nTable) {
  const months = monthsSince(birthDate, now);
  // Compared with null because 0 months is a valid answer. A birth date in the future would count
  // below zero, so -1 is shown as 0.
  return months === null ? null : fmt(t.postpartumMonthLabel, { n: Math.max(0, months) });
}

interface Detail {
  label: string;
  /** Null when it is not known. */
  value: string | null;
}

/** Everything that the profile says about the pregnancy or the time after it, as rows. */
export function pregnancyDetails(profile: PregnancyProfile, now: Date, t: ProfileTexts): Detail[] {
  const status = { label: t.reproductiveMode, value: statusOf(profile, t) };
  // No locale is passed in, so the separator is derived from a text of the table.
  const separator = t.yearSuffix === '' ? ', ' : '、';
  // `||` rather than `??`: an empty list joins to an empty string, which must become null just
  // like a missing list.
  const conditions =
    profile.pregnancy_complications?.map((key) => conditionName(key, t)).join(separator) || null;

  if (profile.reproductive_mode === 'pregnant') {
    const stage = pregnancyStage(profile.due_date, now, t);
    // A weight of 0 is treated as not known.
    const weight = profile.pre_pregnancy_weight;
    // A missing count is taken as one baby. From 3 upwards all counts share one text.
    const count = profile.fetus_count ?? 1;
    return [
      status,
      { label: t.weekAndTrimester, value: stage && `${stage.week} · ${stage.trimesterName}` },
      { label: t.dueDate, value: profile.due_date ?? null },
      { label: t.prePregnancyWeight, value: weight ? `${weight} kg` : null },
      {
        label: t.fetusCount,
        value: count >= 3 ? t.fetusMultiple : count === 2 ? t.fetusTwins : t.fetusSingle,
      },
      { label: t.pregnancyComplications, value: conditions },
    ];
  }
  // Used for each mode other than 'pregnant'. The inner fallback below covers a missing feeding
  // type, the outer one a stored value outside these three keys.
  const feeding = { mixed: t.feedingMixed, formula: t.feedingFormula, exclusive: t.feedingExclusive };
  // Here the row of conditions is left out when there are none, whereas the pregnancy rows keep it
  // with null.
  return [
    status,
    { label: t.postpartumMonths, value: monthsPostpartum(profile.baby_birth_date, now, t) },
    { label: t.babyBirthDate, value: profile.baby_birth_date ?? null },
    { label: t.feedingType, value: feeding[profile.feeding_type ?? 'exclusive'] ?? t.feedingExclusive },
    ...(conditions === null ? [] : [{ label: t.postpartumHealthTitle, value: conditions }]),
  ];
}

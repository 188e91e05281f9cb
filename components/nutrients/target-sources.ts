/*
 * Turns the sources behind a user's personal targets into names to show, one per source and in the
 * same order. A condition gets its label from a table, a pregnancy is described from the profile,
 * and a goal is put together from its mode and the keto flag.
 */
import type { I18nTable } from '@/constants/i18n';
import type { AppLocale } from '@/constants/i18n/types';
import { STATIC_COND_LABEL } from '@/constants/profile-labels';
import type { PersonalTargets, PersonalTargetSource } from '@/lib/nutrition/personal-targets';
import { getStageDescription } from '@/lib/nutrition/pregnancy';
import type { GoalMode, ProfileRow } from '@/lib/tables/profile-row';

type Goal = { mode: GoalMode; keto: boolean };

function goalModeLabel({ mode, keto }: Goal, t: I18nTable): string {
  const label = {
    maintain: t.goalModeMaintain,
    flexible_loss: t.goalModeFlexibleLoss,
    cellular_repair: t.goalModeCellularRepair,
  }[mode];
  // Keto is added to the mode's label and does not replace it.
  return keto ? `${label} · ${t.goalModeKeto}` : label;
}

/** The reasons for the selected nutrients: "Type 2 Diabetes", "2nd Trimester", "Cellular Repair · Keto". */
export function sourceNames(
  { sources }: PersonalTargets,
  { profile, locale, t, now }: { profile: ProfileRow; locale: AppLocale; t: I18nTable; now?: Date },
): string[] {
  const nameOf = (source: PersonalTargetSource): string => {
    // There is no default case: under strict checks, a new kind of source fails to compile here
    // until it has a name.
    switch (source.kind) {
      case 'condition':
        // A condition without a label in this language shows its raw key, so the name is never
        // undefined.
        return STATIC_COND_LABEL[source.key]?.[locale] ?? source.key;
      case 'pregnancy':
        return getStageDescription(profile, locale, now);
      case 'goal':
        return goalModeLabel(source, t);
    }
  };
  return sources.map(nameOf);
}

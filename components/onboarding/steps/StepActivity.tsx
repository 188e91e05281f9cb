/*
 * Maps the activity levels to the options of a choice page and passes the current value and its
 * change handler straight through.
 */
import { ActivityLevelIcon } from '@/components/onboarding/icons';
import { ACCENT } from '@/components/onboarding/kit';
import { ChoicePage } from '@/components/onboarding/steps/ChoicePage';
import type { Choice } from '@/components/onboarding/steps/OptionCards';
import { activityTexts } from '@/components/onboarding/steps/texts';
import { ACTIVITY_LEVELS } from '@/constants/onboarding/activity-levels';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import type { ActivityLevel } from '@/lib/tables/profile-row';

export function StepActivity(choice: Choice<ActivityLevel>) {
  const t = useTexts(activityTexts);
  // Labels are stored under the language code itself, but the descriptions have separate fields
  // and are mapped by code, so another language needs an addition in both places.
  const language = useLanguage();
  return (
    <ChoicePage
      {...choice}
      title={t.title}
      subtitle={t.subtitle}
      options={ACTIVITY_LEVELS.map((level) => ({
        key: level.key,
        label: level[language],
        sublabel: { zh: level.descZh, en: level.descEn }[language],
        icon: <ActivityLevelIcon type={level.key} color={ACCENT} size={26} />,
      }))}
    />
  );
}

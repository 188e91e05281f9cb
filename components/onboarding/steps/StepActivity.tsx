import { ActivityLevelIcon } from '@/components/onboarding/icons';
import { ACCENT } from '@/components/onboarding/kit';
import { ChoicePage } from '@/components/onboarding/steps/ChoicePage';
import { type StepProps, textsOf } from '@/components/onboarding/steps/page';
import { activityTexts } from '@/components/onboarding/steps/texts';
import { ACTIVITY_LEVELS } from '@/constants/onboarding/activity-levels';
import type { ActivityLevel } from '@/lib/tables/profile-row';

interface Props extends StepProps {
  value: ActivityLevel;
  onChange: (level: ActivityLevel) => void;
}

export function StepActivity({ zh, ...page }: Props) {
  const t = textsOf(zh, activityTexts);
  return (
    <ChoicePage
      {...page}
      title={t.title}
      subtitle={t.subtitle}
      options={ACTIVITY_LEVELS.map((level) => ({
        key: level.key,
        label: zh ? level.zh : level.en,
        sublabel: zh ? level.descZh : level.descEn,
        icon: <ActivityLevelIcon type={level.key} color={ACCENT} size={26} />,
      }))}
    />
  );
}

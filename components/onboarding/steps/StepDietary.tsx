import { View } from 'react-native';

import { DietaryGroupIcon } from '@/components/onboarding/icons';
import { ACCENT, QuizLayout } from '@/components/onboarding/kit';
import { NoneCard } from '@/components/onboarding/steps/CheckRow';
import { GroupTitle } from '@/components/onboarding/steps/GroupTitle';
import { dietaryTexts } from '@/components/onboarding/steps/health-texts';
import { ScrollBelowTitle, type StepProps, textsOf, withoutEmoji } from '@/components/onboarding/steps/page';
import { ToggleChips } from '@/components/onboarding/steps/ToggleChips';
import { DIETARY_GROUPS, DIETARY_OPTIONS } from '@/constants/onboarding/diets';

interface Props extends StepProps {
  dietary: string[];
  setDietary: (diets: string[]) => void;
}

export function StepDietary({ zh, isDark, dietary, setDietary }: Props) {
  const t = textsOf(zh, dietaryTexts);
  return (
    <QuizLayout title={t.title} subtitle={t.subtitle}>
      <ScrollBelowTitle>
        <NoneCard isDark={isDark} label={t.none} keys={dietary} setKeys={setDietary} />
        {DIETARY_GROUPS.map((group) => (
          <View key={group.key}>
            <GroupTitle isDark={isDark} icon={<DietaryGroupIcon type={group.key} color={ACCENT} size={18} />}>
              {withoutEmoji(zh ? group.zh : group.en)}
            </GroupTitle>
            <ToggleChips
              {...{ zh, isDark }}
              look="blue"
              options={DIETARY_OPTIONS.filter((option) => option.group === group.key)}
              keys={dietary}
              setKeys={setDietary}
            />
          </View>
        ))}
      </ScrollBelowTitle>
    </QuizLayout>
  );
}

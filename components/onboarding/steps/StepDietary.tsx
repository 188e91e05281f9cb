/*
 * Lists dietary options as chips under group headings, with a card for "none" above them. All
 * groups and that card read and write one shared list of keys held by the parent.
 */
import { View } from 'react-native';

import { DietaryGroupIcon } from '@/components/onboarding/icons';
import { ACCENT, QuizLayout } from '@/components/onboarding/kit';
import { NoneCard } from '@/components/onboarding/steps/CheckRow';
import { GroupTitle } from '@/components/onboarding/steps/GroupTitle';
import { dietaryTexts } from '@/components/onboarding/steps/health-texts';
import { ScrollBelowTitle, withoutEmoji } from '@/components/onboarding/steps/page';
import { ToggleChips } from '@/components/onboarding/steps/ToggleChips';
import { DIETARY_GROUPS, DIETARY_OPTIONS } from '@/constants/onboarding/diets';
import { useLanguage, useTexts } from '@/hooks/useTexts';

interface Props {
  /**
   * One flat list across all groups. An entry does not record its group, so option keys must be
   * unique across groups.
   */
  dietary: string[];
  setDietary: (diets: string[]) => void;
}

/**
 * Every chip group receives the full list but only its own options. An option whose `group`
 * matches no group key is not shown anywhere.
 */
export function StepDietary({ dietary, setDietary }: Props) {
  const t = useTexts(dietaryTexts);
  const language = useLanguage();
  return (
    <QuizLayout title={t.title} subtitle={t.subtitle}>
      <ScrollBelowTitle>
        <NoneCard label={t.none} keys={dietary} setKeys={setDietary} />
        {DIETARY_GROUPS.map((group) => (
          <View key={group.key}>
            <GroupTitle icon={<DietaryGroupIcon type={group.key} color={ACCENT} size={18} />}>
              {withoutEmoji(group[language])}
            </GroupTitle>
            <ToggleChips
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

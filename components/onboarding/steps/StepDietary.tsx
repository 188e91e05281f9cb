import { StyleSheet, View } from 'react-native';

import { DietaryGroupIcon } from '@/components/onboarding/icons';
import { ACCENT, QuizLayout } from '@/components/onboarding/kit';
import { NoneCard } from '@/components/onboarding/steps/CheckRow';
import { ChoiceChip } from '@/components/onboarding/steps/ChoiceChip';
import { GroupTitle } from '@/components/onboarding/steps/GroupTitle';
import { dietaryTexts } from '@/components/onboarding/steps/health-texts';
import {
  ScrollBelowTitle,
  type StepProps,
  textsOf,
  toggled,
  withoutEmoji,
} from '@/components/onboarding/steps/page';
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
            <View style={styles.chips}>
              {DIETARY_OPTIONS.filter((option) => option.group === group.key).map(({ key, ...label }) => (
                <ChoiceChip
                  key={key}
                  isDark={isDark}
                  role="checkbox"
                  look="blue"
                  label={zh ? label.zh : label.en}
                  chosen={dietary.includes(key)}
                  onPress={() => setDietary(toggled(dietary, key))}
                />
              ))}
            </View>
          </View>
        ))}
      </ScrollBelowTitle>
    </QuizLayout>
  );
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } });

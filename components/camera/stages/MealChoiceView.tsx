import type { ComponentProps } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { CameraColors, TOP_BAR } from '@/components/camera/look';
import { MealTypeIcon } from '@/components/camera/MealTypeIcon';
import { MealReview } from '@/components/camera/stages/MealReview';
import { Section } from '@/components/camera/stages/Section';
import { StageColumn } from '@/components/camera/stages/StageColumn';
import { AppText } from '@/components/ui/AppText';
import { FitText } from '@/components/ui/FitText';
import { Live } from '@/components/ui/Live';
import { MEAL_TYPES, type MealType } from '@/constants/meal-types';
import { Radius } from '@/constants/theme';
import { useArrival } from '@/hooks/useArrival';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';

interface Props {
  /** Null when there is no review of the amounts that are about to be recorded. */
  review: ComponentProps<typeof MealReview> | null;
  onSelectMeal: (mealType: MealType) => void;
}

/** Asks for the meal type. The review above has a fixed height, so that it never moves the buttons. */
export function MealChoiceView({ review, onSelectMeal }: Props) {
  const t = useTexts();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <StageColumn top={top + TOP_BAR.top} bottom={bottom + 12} style={styles.page}>
      <Live>
        <TextLimit>
          {/* The title takes the screen reader's focus. The button that had it is gone, and Android would put it
              anywhere. */}
          <AppText ref={useArrival()} role="heading" size="title" style={styles.title}>
            {t.selectMealType}
          </AppText>
        </TextLimit>
      </Live>
      {review && <MealReview {...review} />}
      <MealGrid onSelect={onSelectMeal} />
    </StageColumn>
  );
}

function MealGrid({ onSelect }: { onSelect: (mealType: MealType) => void }) {
  const t = useTexts();
  return (
    <Section title={t.mealTimeTitle}>
      <View style={styles.grid}>
        {MEAL_TYPES.map(({ type }) => (
          <Pressable
            key={type}
            role="button"
            onPress={() => onSelect(type)}
            style={({ pressed }) => [styles.meal, pressed && styles.pressed]}
          >
            <MealTypeIcon type={type} size={21} badge />
            <FitText size="small" weight="medium">
              {t.mealTypes[type]}
            </FitText>
          </Pressable>
        ))}
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  page: { alignItems: 'stretch', justifyContent: 'center', paddingHorizontal: 16, gap: 14 },
  // The title is in line with the close button and leaves room for it.
  title: { height: TOP_BAR.button, lineHeight: TOP_BAR.button, textAlign: 'center', marginHorizontal: 44 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  meal: {
    flexGrow: 1,
    flexBasis: '28%',
    maxWidth: '32%',
    height: 70,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 4,
    borderRadius: Radius.row,
    borderWidth: 1,
    borderColor: CameraColors.glassBorder,
    backgroundColor: CameraColors.panel,
  },
  pressed: { backgroundColor: CameraColors.glass },
});

/*
 * Shows the meals on a ruler and sends the chosen one to the camera by an app event; nothing is
 * logged here. Moving the ruler reports the meal to the parent through `onMeal`, while pressing an
 * item or the button goes through `photograph`.
 */
import { showHours } from '@/components/quick-record/amounts';
import { RecordButton } from '@/components/quick-record/RecordButton';
import { ItemRuler } from '@/components/ui/ItemRuler';
import { MEAL_TYPES, type MealType } from '@/constants/meal-types';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { haptic } from '@/lib/platform/haptics';
import { APP_EVENT_OPEN_CAMERA_WITH_MEAL, emitAppEventWithPayload } from '@/lib/tab-events';

/** Supplements are left out because they have a card of their own. */
const MEALS = MEAL_TYPES.filter(({ type }) => type !== 'supplement');

interface Props {
  meal: MealType;
  onMeal: (meal: MealType) => void;
}

/** Opens the camera for a meal. */
export function MealPanel({ meal, onMeal }: Props) {
  const t = useTexts();
  const language = useLanguage();
  // `meal` has to be one of `MEALS`: for another type `findIndex` gives -1, and the button label
  // below reads `MEALS[index]` without a check. The ruler reports positions in this same filtered
  // list.
  const index = MEALS.findIndex(({ type }) => type === meal);
  const photograph = (mealType: MealType) => {
    haptic('light');
    emitAppEventWithPayload(APP_EVENT_OPEN_CAMERA_WITH_MEAL, { mealType });
  };
  return (
    <>
      <ItemRuler
        items={MEALS.map(({ type, labels, timeRange }) => ({
          key: type,
          label: labels[language],
          detail: timeRange && showHours(timeRange, language),
        }))}
        index={index}
        onIndex={(next) => onMeal(MEALS[next].type)}
        onPress={(pressed) => photograph(MEALS[pressed].type)}
      />
      <RecordButton
        words={[t.recordMealBtn, MEALS[index].labels[language]]}
        onPress={() => photograph(meal)}
      />
    </>
  );
}

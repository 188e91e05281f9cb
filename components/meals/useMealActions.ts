import { isWater } from '@/components/meals/day-totals';
import { texts } from '@/components/meals/texts';
import { fmt } from '@/constants/i18n';
import { useWaterUnit } from '@/hooks/useLive';
import { useTexts } from '@/hooks/useTexts';
import { asStored, waterText } from '@/lib/meals/amounts';
import { mealRowToFoodCardData } from '@/lib/meals/food-card';
import type { MealDay } from '@/lib/meals/meal-day';
import { alert, confirm } from '@/lib/platform/dialog';
import { haptic } from '@/lib/platform/haptics';
import type { MealRecordRow } from '@/lib/records/meals';

/**
 * Returns a function that asks before it deletes an entry, and reports a failure. It resolves to true if the entry is
 * gone.
 */
export function useDeletion() {
  const t = useTexts();
  return async (what: string, remove: () => Promise<boolean>): Promise<boolean> => {
    const sure = await confirm(t.deleteConfirmTitle, fmt(t.deleteConfirmBody, { desc: what }), {
      yes: t.delete,
      no: t.cancel,
      destructive: true,
    });
    const gone = sure && (await remove());
    if (sure && !gone) void alert(t.deleteFailed, t.pleaseRetry);
    return gone;
  };
}

export const withEnergy = ({ food_name, calories }: Pick<MealRecordRow, 'food_name' | 'calories'>): string =>
  `${food_name ?? ''}（${asStored(calories)} kcal）`;

/** The actions of the buttons on a meal's card. */
export function useMealActions(day: MealDay) {
  const t = useTexts(texts);
  const unit = useWaterUnit();
  const deletion = useDeletion();

  /** Resolves to true if the meal is gone. */
  const onDelete = (meal: MealRecordRow) => {
    const what = isWater(meal) ? fmt(t.water, { total: waterText(meal.water, unit, '') }) : withEnergy(meal);
    return deletion(what, () => day.remove(meal));
  };

  const onStar = (meal: MealRecordRow, imagePath?: string) => {
    const foodName = meal.food_name;
    if (!foodName) return;
    haptic('light');
    const favorite = {
      foodName,
      foodPortion: meal.food_portion,
      foodData: mealRowToFoodCardData(meal),
      imagePath,
    };
    void day.favorites.change(favorite, !day.favorites.store.get().lit.has(foodName));
  };

  return { onDelete, onStar };
}

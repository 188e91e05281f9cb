/*
 * Gives the quick record card one way to log drinks, with a busy flag, a notice and callbacks.
 * Each log goes through `run` from `useOneAtATime`, so water, coffee and the catalogues share the
 * same flag.
 */
import type { LogNotice } from '@/components/ui/LogToast';
import { useNotice } from '@/components/ui/StatusPill';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useTexts } from '@/hooks/useTexts';
import { haptic } from '@/lib/platform/haptics';
import type { FoodData } from '@/lib/nutrition/food-record';
import type { MealRecordSource } from '@/lib/records/meals';
import { logMeal } from '@/lib/today/log-meal';

export interface QuickDrink {
  food: FoodData;
  source: MealRecordSource;
  /** What the notice says once the drink is logged. */
  message: string;
}

/** Logs one drink at a time. */
export function useQuickLog(userId: string, onRecordAdded?: () => void) {
  const t = useTexts();
  const { busy, run } = useOneAtATime();
  const notice = useNotice<LogNotice>();

  /** `onLogged` runs only after a success. */
  const log = ({ food, source, message }: QuickDrink, onLogged?: () => void) =>
    run(async () => {
      // Plain water is sent without a meal type; anything else counts as a beverage.
      const { success } = await logMeal(userId, {
        source,
        mealType: food.isWaterOnly ? null : 'beverage',
        foodName: food.name,
        foodPortion: food.portion,
        foodData: food,
      });
      void notice.show({ text: success ? message : t.quickRecordFailed, success });
      // The notice appears for both outcomes, but a failure ends here. `onLogged` and
      // `onRecordAdded` can therefore rely on a stored record.
      if (!success) return;
      haptic('success');
      onLogged?.();
      onRecordAdded?.();
    });

  return { busy, log, notice };
}

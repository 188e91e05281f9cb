import type { LogNotice } from '@/components/home/LogToast';
import { useNotice } from '@/components/ui/StatusPill';
import { useNutrition } from '@/hooks/useNutrition';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useTexts } from '@/hooks/useTexts';
import { haptic } from '@/lib/platform/haptics';
import type { FoodData } from '@/lib/nutrition/food-record';
import { invalidateEvaluationCache } from '@/lib/records/evaluation-cache';
import { insertMealRecord, type MealRecordSource } from '@/lib/records/meals';
import { APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';

export interface QuickDrink {
  food: FoodData;
  source: MealRecordSource;
  /** What the notice says once the drink is logged. */
  message: string;
}

/** Logs one drink at a time: it raises the day, then stores the record. */
export function useQuickLog(userId: string, onRecordAdded?: () => void) {
  const t = useTexts();
  const { recordMeal, addWater } = useNutrition(userId);
  const { busy, run } = useOneAtATime();
  const notice = useNotice<LogNotice>();

  const raiseDay = async (food: FoodData) =>
    food.isWaterOnly ? addWater(food.water) : (await recordMeal(food)).ok;

  const store = ({ food, source }: QuickDrink) =>
    insertMealRecord(userId, {
      source,
      mealType: food.isWaterOnly ? null : 'beverage',
      foodName: food.name,
      foodPortion: food.portion,
      foodData: food,
    });

  const announce = async () => {
    // Whoever hears of the change may ask for a new evaluation.
    await invalidateEvaluationCache(userId);
    emitAppEvent(APP_EVENT_MEALS_CHANGED);
    onRecordAdded?.();
  };

  /** `onLogged` runs after a success only. */
  const log = (drink: QuickDrink, onLogged?: () => void) =>
    run(async () => {
      const logged = (await raiseDay(drink.food)) && (await store(drink)).success;
      void notice.show({ text: logged ? drink.message : t.quickRecordFailed, success: logged });
      if (!logged) return;
      haptic('success');
      onLogged?.();
      void announce();
    });

  return { busy, log, notice };
}

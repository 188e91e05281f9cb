import { PanelRow } from '@/components/home/deficit/PanelRow';
import { texts } from '@/components/home/texts';
import { useMealDay } from '@/components/meals/useMealDay';
import { AppText } from '@/components/ui/AppText';
import type { I18nTable } from '@/constants/i18n';
import { useTexts } from '@/hooks/useTexts';
import { kcalText } from '@/lib/meals/amounts';
import type { MealRecordRow } from '@/lib/records/meals';

/** Today's meals and drinks with their energy, as the diet card lists them too. */
export function IntakePanel({ userId }: { userId: string }) {
  const t = useTexts(texts);
  const { meals, failed } = useMealDay(userId);
  if (!meals?.length) {
    return (
      <AppText size="small" tone="muted" italic>
        {failed && !meals ? t.notRead : t.noMealRecords}
      </AppText>
    );
  }
  return meals.map((meal) => (
    <PanelRow key={meal.id} label={nameOf(meal, t)} value={kcalText(meal.calories)} />
  ));
}

function nameOf({ source, food_name }: MealRecordRow, t: I18nTable): string {
  if (source === 'quick_water') return t.quickWaterLabel;
  return source === 'quick_juice' ? t.quickJuiceLabel : (food_name ?? '');
}

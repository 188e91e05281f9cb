/*
 * Merges today's meals and the doses that contain energy into one list and renders a row for each
 * entry. Without entries, a single muted line takes the place of the list.
 */
import { PanelRow } from '@/components/home/deficit/PanelRow';
import { texts } from '@/components/home/texts';
import { useMealDay } from '@/components/meals/useMealDay';
import { AppText } from '@/components/ui/AppText';
import type { I18nTable } from '@/constants/i18n';
import { useTexts } from '@/hooks/useTexts';
import { useTodayDoses } from '@/hooks/useTodayDoses';
import { kcalText } from '@/lib/meals/amounts';
import type { DayEntry } from '@/lib/records/taken-doses';

/** Lists the energy of today's meals, drinks and supplements. Supplements without energy are left out. */
export function IntakePanel({ userId }: { userId: string }) {
  const t = useTexts(texts);
  const { meals, failed } = useMealDay(userId);
  const taken = useTodayDoses(userId);
  // Missing calories count as 0 and drop out. The result stays undefined until the doses are
  // there, which the empty text below relies on.
  const doses = taken.doses?.filter(({ calories }) => (calories ?? 0) > 0);
  const entries: DayEntry[] = [...(meals ?? []), ...(doses ?? [])];
  if (entries.length === 0) {
    // "No records" needs both lists to be loaded. Until then the line is blank, or tells that
    // reading failed if either source did.
    const unread = failed || taken.failed ? t.notRead : '';
    return (
      <AppText size="small" tone="muted" italic>
        {meals && doses ? t.noMealRecords : unread}
      </AppText>
    );
  }
  // The key joins source and id, because rows from different sources could share an id.
  return entries.map((entry) => (
    <PanelRow key={`${entry.source} ${entry.id}`} label={nameOf(entry, t)} value={kcalText(entry.calories)} />
  ));
}

function nameOf({ source, food_name }: DayEntry, t: I18nTable): string {
  // The quick drinks are named by translated labels, not by their stored name.
  if (source === 'quick_water') return t.quickWaterLabel;
  return source === 'quick_juice' ? t.quickJuiceLabel : (food_name ?? '');
}

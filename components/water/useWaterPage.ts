import { useEffect, useEffectEvent, useState } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { useDay } from '@/hooks/useDay';
import { useFocused } from '@/hooks/useFocused';
import { useAppActive, useLive, useWaterUnit } from '@/hooks/useLive';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useTexts } from '@/hooks/useTexts';
import { getLocalDateString } from '@/lib/dates/local-date';
import { NetToast } from '@/lib/net-toast';
import { limitsWater } from '@/lib/nutrition/conditions';
import { heartsWater } from '@/lib/nutrition/limits';
import { alert } from '@/lib/platform/dialog';
import { haptic } from '@/lib/platform/haptics';
import { chooseUnit, waterUnit } from '@/lib/profile/units';
import { loadReminderSettingsLocal } from '@/lib/reminders/settings';
import { refreshWaterProgress } from '@/lib/reminders/water-progress';
import type { Drink } from '@/lib/reminders/water-slots';
import { rowOn } from '@/lib/today/day';
import { round } from '@/lib/utils/round';
import { getHydrationStatus, recommendedWaterMl, WATER_DEFAULT_TARGET_ML } from '@/lib/water/hydration';
import { logWater } from '@/lib/water/log-water';
import { goalRange, remindersLeft } from '@/lib/water/page-math';
import { raiseWaterGoal } from '@/lib/water/raise-goal';
import { buildTimeline, readPlainWater, type WaterTimelineSlot } from '@/lib/water/timeline';

/** Reads the current time and the reminder settings. */
const look = () => ({ now: new Date(), water: loadReminderSettingsLocal()?.water });

/** The state and the actions of the water page. */
export function useWaterPage() {
  const t = useTexts();
  const { user, profile } = useAuthContext();
  const userId = user?.id;
  const unit = useWaterUnit();
  const active = useAppActive();
  const focused = useFocused();
  const inFront = active && focused;
  const today = useLive(() => getLocalDateString(), inFront);
  const { day, row: held, state } = useDay(userId);

  const [moment, setMoment] = useState(look);
  const [left] = useState(() => remindersLeft(moment.water, moment.now));
  const [plainWater, setPlainWater] = useState<{ date: string; drinks: Drink[] } | null>(null);

  const row = held && rowOn(held, today);
  // Rounded, since the water in food adds decimals.
  const status = getHydrationStatus(
    round(row?.intake_water_current ?? 0),
    round(row?.intake_water_target ?? 0) || WATER_DEFAULT_TARGET_ML,
    limitsWater(profile),
  );
  const suggests = !status.isLimit && state === 'read';
  const recommended = suggests ? recommendedWaterMl(status.remaining, moment.now, moment.water) : 0;
  const drinks = plainWater?.date === today ? plainWater.drinks : null;
  const remindersOff = !moment.water?.enabled;
  // Without reminders the slots are shown as an example. They are hidden while water is limited, and while the drinks
  // are unknown, since every past reminder would look missed.
  const hidden = status.isLimit || (!drinks && !remindersOff);
  const slots = hidden ? [] : buildTimeline({ ...moment, drinks: drinks ?? [], recommended });

  const loadDrinks = (): Promise<void> => {
    const date = getLocalDateString();
    const read = userId ? readPlainWater(userId, date) : Promise.resolve(null);
    return read.then((drinks) => {
      if (drinks) setPlainWater({ date, drinks });
      setMoment(look());
    });
  };
  const reload = async () => {
    await Promise.all([day.load(), loadDrinks()]);
    const { row } = day.store.get();
    if (userId && row) void refreshWaterProgress(userId, row);
  };

  const arrive = useEffectEvent(() => void reload());
  useEffect(() => {
    if (inFront) arrive();
  }, [inFront, today, userId]);

  const fail = (error: string) => {
    haptic('error');
    void alert(t.waterRecordFailAlert, error || t.waterRecordFailMsg);
  };

  /** Resolves to true when the drink is stored. */
  const drink = async (ml: number, at?: Date): Promise<boolean> => {
    if (!userId) return false;
    const result = await logWater({ userId, ml, unit, at });
    if (result.success) haptic('success');
    else fail(result.error);
    void loadDrinks();
    return result.success;
  };

  const goalSaving = useOneAtATime();
  return {
    unit,
    inFront,
    today,
    /** `status` is meaningful only once `state` is "read". */
    state,
    status,
    recommended,
    remindersLeft: left,
    remindersOff,
    slots,
    goal: goalRange(profile?.weight, status.target, status.current, heartsWater(profile?.health_conditions)),
    drink,
    retry: () => void reload(),

    /** Logs a drink at the time of a missed reminder. */
    backfill(slot: WaterTimelineSlot, ml: number) {
      return drink(ml, new Date(`${today}T${slot.time}`));
    },

    goalBusy: goalSaving.busy,
    raiseGoal: (ml: number, onSaved: () => void) =>
      goalSaving.run(async () => {
        if (!userId) return;
        const result = await raiseWaterGoal(userId, ml);
        if (!result.success) fail(result.error);
        // The day is loaded after a failure, too: the goal may have been saved and only the answer lost.
        await day.load();
        if (!result.success) return;
        haptic('success');
        onSaved();
      }),

    async toggleUnit() {
      haptic('light');
      if (!(await chooseUnit(waterUnit, unit === 'ml' ? 'oz' : 'ml'))) NetToast.error(t.saveFailed);
    },
  };
}

import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { type HealthKitContextValue, useHealthKitContext } from '@/hooks/useHealthKitContext';
import { useLive } from '@/hooks/useLive';
import { useLocale } from '@/hooks/useLocale';
import { useToday } from '@/hooks/useToday';
import { buildExerciseContext, buildHealthContext } from '@/lib/ai-context/health-context';
import { getLocalDateString } from '@/lib/dates/local-date';
import { outputOfToday } from '@/lib/health/day-output';
import type { HealthWorkout } from '@/lib/health/health-data';
import {
  buildActivityMetrics,
  buildHealthMetrics,
  type GoalCard,
  type VitalCard,
} from '@/lib/health/metric-cards';
import type { PastDayQuery } from '@/lib/health/past-day';
import { healthState } from '@/lib/health/state';
import type { DailyOutputRow } from '@/lib/records/activity';
import { getGlucoseUnit, getWeightUnit } from '@/lib/settings/units';
import { APP_EVENT_DAY_CHANGED, onAppEvent } from '@/lib/tab-events';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { createLatest } from '@/lib/utils/latest';
import { useStore } from '@/lib/utils/store';

/** The health data of today, or of the past day that was chosen with `loadDateData`. */
export interface UseExerciseResult extends HealthKitContextValue {
  /** The values of the shown day. Null when there are none. */
  outputData: DailyOutputRow | null;
  /** Cards for steps, active energy and exercise, each with its goal. */
  metrics: GoalCard[];
  /** Text for the AI about the exercise of the shown day. */
  exerciseContext: string;
  /** Today's workouts, even while a past day is shown. */
  workouts: HealthWorkout[];
  healthMetrics: VitalCard[];
  /** Text for the AI about all health data of the shown day. */
  healthContext: string;
  /** Shows a day (YYYY-MM-DD). Resolves to false when it could not be read. */
  loadDateData(date: string): Promise<boolean>;
  /** Reads the shown day again. */
  refresh(): Promise<void>;
}

// Outside of the hook, because the React Compiler skips functions with an `import()`. Each render would then
// create new cards.
const loadPastDay = async (query: PastDayQuery) => (await import('@/lib/health/past-day')).loadPastDay(query);

/** Merges a new answer into the held row. Values that could not be read again stay. */
const withNews = (held: DailyOutputRow, row: DailyOutputRow | null): DailyOutputRow => ({
  ...held,
  ...Object.fromEntries(Object.entries(row ?? {}).filter(([, value]) => value !== null)),
});

/**
 * All health data of a day, from steps to blood pressure, and not only exercise. `intake` is what was eaten
 * today, in kcal; past days have a stored intake.
 */
export function useExercise(
  userId?: string,
  profile?: ProfileRow | null,
  intake: number = 0,
): UseExerciseResult {
  const health = useHealthKitContext();
  const { reading } = useStore(healthState);
  const today = useToday();
  const locale = useLocale(profile?.language);
  const glucose = useLive(getGlucoseUnit, false);
  const weight = useLive(getWeightUnit, false);

  /** The past day that is shown, or null for today. While another past day loads, the previous one stays. */
  const [past, setPast] = useState<{ row: DailyOutputRow | null } | null>(null);
  const chosen = useRef(today);
  const [loads] = useState(createLatest);

  const showToday = () => {
    loads.cancel();
    chosen.current = getLocalDateString();
    setPast(null);
  };

  const dayChanged = useEffectEvent(() => {
    showToday();
    console.log('[useExercise] day-changed →', chosen.current);
  });
  useEffect(() => onAppEvent(APP_EVENT_DAY_CHANGED, () => dayChanged()), []);

  const loadDateData = async (date: string) => {
    if (date === getLocalDateString()) {
      showToday();
      await health.fetchData();
      return true;
    }
    const { isCurrent } = loads.begin();
    chosen.current = date;
    const authorized = health.status === 'authorized';
    const answer = await loadPastDay({ userId, profile, date, authorized });
    const row = answer ?? null;
    if (isCurrent()) setPast((held) => ({ row: held?.row?.date === date ? withNews(held.row, row) : row }));
    return answer !== undefined;
  };

  const refresh = async () => {
    if (health.status !== 'authorized') return;
    if (chosen.current === getLocalDateString()) await health.fetchData(undefined, true);
    else await loadDateData(chosen.current);
  };

  const live =
    health.status === 'authorized' && reading?.date === today
      ? outputOfToday({ date: today, data: reading.data, userId, profile, intake })
      : null;
  const row = past ? past.row : live;
  const none = past ? 'for this date' : 'for today';
  return {
    ...health,
    outputData: row,
    metrics: buildActivityMetrics(row, undefined, locale),
    exerciseContext: row ? buildExerciseContext(row) : `No exercise data ${none}.`,
    workouts: health.data.workouts,
    healthMetrics: buildHealthMetrics(row, locale, { glucose, weight }),
    healthContext: row ? buildHealthContext(row, glucose) : `No health data ${none}.`,
    loadDateData,
    refresh,
  };
}

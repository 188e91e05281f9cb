import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useExercise } from '@/hooks/useExercise';
import { healthState } from '@/lib/health/state';
import { APP_EVENT_HEALTHKIT_READY, onAppEvent } from '@/lib/tab-events';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { createLatest } from '@/lib/utils/latest';
import { useStore } from '@/lib/utils/store';

interface Props {
  userId: string | null;
  profile: ProfileRow | null;
  /** The day that is shown, YYYY-MM-DD. */
  date: string;
  isToday: boolean;
  /** The energy eaten on that day, in kcal. */
  consumed: number;
  focused: boolean;
}

/** The health data of the day that is shown. Data of another day are never returned. */
export function useDayHealth({ userId, profile, date, isToday, consumed, focused }: Props) {
  const exercise = useExercise(userId ?? undefined, profile, consumed);
  const { status, outputData } = exercise;
  const { checked } = useStore(healthState);
  const shown = useRef(date);
  const [reads] = useState(createLatest);
  /** The value of `asked` at the last answer, even if the answer held no data. */
  const [answered, setAnswered] = useState('');
  const [failed, setFailed] = useState(false);
  const asked = `${date} ${status}`;

  const read = async (): Promise<boolean> => {
    const again = isToday && shown.current === date;
    shown.current = date;
    if (!again) return exercise.loadDateData(date);
    await exercise.refresh();
    return true;
  };
  /** Resolves to false when the day could not be read. */
  const refresh = (): Promise<boolean> => {
    const { isCurrent } = reads.begin();
    return read().then((known) => {
      if (isCurrent()) {
        setAnswered(asked);
        setFailed(!known);
      }
      return known;
    });
  };

  const refreshNow = useEffectEvent(refresh);
  useEffect(() => {
    if (focused) void refreshNow();
  }, [focused, asked]);
  useEffect(
    () =>
      onAppEvent(APP_EVENT_HEALTHKIT_READY, () => {
        console.log('[Track] healthkit-ready → refresh exercise + samples');
        void refreshNow();
      }),
    [],
  );

  const output = outputData?.date === date ? outputData : null;
  return {
    status,
    output,
    cards: output ? exercise.healthMetrics : [],
    /** Today's workouts. Those of past days are not stored. */
    workouts: isToday ? exercise.workouts : [],
    /** True until it is known whether the day has data. */
    waiting: !output && (!checked || answered !== asked),
    /** True when there is nothing to show because the day could not be read. */
    failed: !output && failed,
    /** Whether the app has looked for a health store. */
    checked,
    refresh,
    retry: () => {
      setAnswered('');
      void refresh();
    },
  };
}

export type DayHealth = ReturnType<typeof useDayHealth>;

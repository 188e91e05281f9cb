import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useExercise } from '@/hooks/useExercise';
import { healthState } from '@/lib/health/state';
import { APP_EVENT_HEALTHKIT_READY, onAppEvent } from '@/lib/tab-events';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { useStore } from '@/lib/utils/store';

interface Props {
  userId: string | null;
  profile: ProfileRow | null;
  /** The day on show */
  date: string;
  isToday: boolean;
  /** kcal eaten on it */
  consumed: number;
  focused: boolean;
}

/** What was measured on the day on show. Nothing of another day is ever handed out. */
export function useDayHealth({ userId, profile, date, isToday, consumed, focused }: Props) {
  const exercise = useExercise(userId ?? undefined, profile, consumed);
  const { status, outputData } = exercise;
  const { checked } = useStore(healthState);
  const shown = useRef(date);
  /** For which day and access an answer has come, be it that there is nothing. */
  const [answered, setAnswered] = useState('');
  const asked = `${date} ${status}`;

  const read = (): Promise<void> => {
    const again = isToday && shown.current === date;
    shown.current = date;
    return again ? exercise.refresh() : exercise.loadDateData(date);
  };

  const readNow = useEffectEvent(read);
  useEffect(() => {
    if (!focused) return;
    let left = false;
    void readNow().then(() => {
      if (!left) setAnswered(asked);
    });
    return () => {
      left = true;
    };
  }, [focused, asked]);
  useEffect(
    () =>
      onAppEvent(APP_EVENT_HEALTHKIT_READY, () => {
        console.log('[Track] healthkit-ready → refresh exercise + samples');
        void readNow();
      }),
    [],
  );

  const output = outputData?.date === date ? outputData : null;
  return {
    status,
    output,
    cards: output ? exercise.healthMetrics : [],
    /** Those of past days are not kept. */
    workouts: isToday ? exercise.workouts : [],
    /** Nothing can be said of the day yet. */
    waiting: !output && answered !== asked,
    /** Whether the app has looked for a health store. */
    checked,
    refresh: read,
  };
}

export type DayHealth = ReturnType<typeof useDayHealth>;

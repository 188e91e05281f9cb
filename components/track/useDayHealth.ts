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
  const [reads] = useState(createLatest);
  /** For which day and access an answer has come, be it that there is nothing. */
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
  /** False when the day could not be read. */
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
    /** Those of past days are not kept. */
    workouts: isToday ? exercise.workouts : [],
    /** Nothing can be said of the day yet. */
    waiting: !output && (!checked || answered !== asked),
    /** There is nothing to show since the day could not be read. */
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

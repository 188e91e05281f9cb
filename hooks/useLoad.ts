import { useEffect, useEffectEvent, useState } from 'react';

type Answer<T> = { success: true; data: T } | { success: false };

/**
 * Calls `load` as soon as there is one, again when `key` changes, and after a failure when `retry` is called.
 * `show` gets the data, unless the key has changed or the view has unmounted by then.
 */
export function useLoad<T>(
  key: string | null,
  load: (() => Promise<Answer<T>>) | null,
  show?: (data: T) => void,
): { failed: boolean; retry: () => void } {
  const [failed, setFailed] = useState(false);
  const [attempt, setAttempt] = useState(0);
  const ready = load !== null;

  const begin = useEffectEvent(() => load?.());
  const end = useEffectEvent((answer: Answer<T>) => {
    setFailed(!answer.success);
    if (answer.success) show?.(answer.data);
  });
  useEffect(() => {
    if (!ready) return;
    let current = true;
    void begin()?.then((answer) => current && end(answer));
    return () => {
      current = false;
    };
  }, [ready, key, attempt]);

  const retry = () => {
    setFailed(false);
    setAttempt(attempt + 1);
  };
  return { failed, retry };
}

import { useEffect, useState } from 'react';

/**
 * A value that clears itself after a while. Showing another value, or the same one again, restarts the time.
 */
export function useTemporary<T>() {
  const [shown, setShown] = useState<{ value: T; ms?: number } | null>(null);

  useEffect(() => {
    if (shown?.ms === undefined) return;
    const timer = setTimeout(() => setShown(null), shown.ms);
    return () => clearTimeout(timer);
  }, [shown]);

  return {
    value: shown?.value ?? null,
    /** Without `ms` the value stays until it is cleared. */
    show: (value: T, ms?: number) => setShown({ value, ms }),
    clear: () => setShown(null),
  };
}

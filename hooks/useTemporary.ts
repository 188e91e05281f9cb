import { useEffect, useState } from 'react';

/** A value that goes by itself. Showing another one, or the same again, starts its time afresh. */
export function useTemporary<T>() {
  const [shown, setShown] = useState<{ value: T; ms?: number } | null>(null);

  useEffect(() => {
    if (shown?.ms === undefined) return;
    const timer = setTimeout(() => setShown(null), shown.ms);
    return () => clearTimeout(timer);
  }, [shown]);

  return {
    value: shown?.value ?? null,
    /** Without `ms` it stays until cleared. */
    show: (value: T, ms?: number) => setShown({ value, ms }),
    clear: () => setShown(null),
  };
}

/**
 * Remembers the measured heights of a list's rows, so that the list has its full length from the start. Without that,
 * Android stops a fling at the last mounted row.
 */
export function createRowHeights(usual: number) {
  const heights = new Map<string, number>();
  const heightOf = (row: { key: string }) => heights.get(row.key) ?? usual;
  return {
    measured: (key: string, height: number) => void heights.set(key, height),
    placeOf(rows: ArrayLike<{ key: string }> | null | undefined, index: number) {
      const before = Array.from(rows ?? []).slice(0, index + 1);
      const end = before.reduce((sum, row) => sum + heightOf(row), 0);
      const length = heightOf(before[index]);
      return { index, offset: end - length, length };
    },
  };
}

/**
 * The heights of a list's rows, as each was last measured. So the list has its whole length from the start: without
 * it Android stops a fling at the last row that is mounted.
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

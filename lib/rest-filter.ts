/**
 * Values for filters in REST addresses that are built by hand. Ordinary ids, dates and keys stay as they
 * are; whatever could end the filter or begin another one is encoded.
 */
export const eq = (value: string | number): string => `eq.${encodeURIComponent(value)}`;

/** Within a list a comma or a bracket needs quotes too. */
export function inList(values: readonly string[]): string {
  const quoted = values.map((value) =>
    /[,.:()"\\\s]/.test(value) ? `"${value.replace(/["\\]/g, '\\$&')}"` : value,
  );
  return `in.(${quoted.map(encodeURIComponent).join(',')})`;
}

/** The device's IANA zone; null when it cannot be read. */
export function deviceTimeZone(): string | null {
  try {
    return Intl.DateTimeFormat().resolvedOptions().timeZone || null;
  } catch {
    return null;
  }
}

export const getSystemTimezone = (): string => deviceTimeZone() ?? 'UTC';

export const twoDigits = (n: number): string => String(n).padStart(2, '0');

/** Clock times are HH:MM on the 24-hour clock; a missing part counts as 0. */
export function toMinutes(time: string): number {
  const [hours, minutes = 0] = time.split(':').map(Number);
  return hours * 60 + minutes;
}

export const toTime = (minutes: number): string =>
  `${twoDigits(Math.floor(minutes / 60))}:${twoDigits(minutes % 60)}`;

/** Minutes since local midnight. */
export const minuteOfDay = (at: Date): number => at.getHours() * 60 + at.getMinutes();

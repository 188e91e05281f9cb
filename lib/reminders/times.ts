/** Clock times are HH:MM on the 24-hour clock; a missing part counts as 0. */
export function toMinutes(time: string): number {
  const [hours, minutes = 0] = time.split(':').map(Number);
  return hours * 60 + minutes;
}

export const toTime = (minutes: number): string =>
  [Math.floor(minutes / 60), minutes % 60].map((part) => String(part).padStart(2, '0')).join(':');

/** The minutes of the day from the first time to the last, both included, `hours` apart. */
export function intervalMinutes(first: string, last: string, hours: number): number[] {
  const step = Math.max(1, hours * 60);
  const times: number[] = [];
  for (let time = toMinutes(first); time <= toMinutes(last); time += step) times.push(Math.floor(time));
  return times;
}

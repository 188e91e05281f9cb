/**
 * Moves this process, and all that it starts from now on, to a time zone in which it is early in the afternoon. So the
 * tests do not depend on the hour: just after midnight, for instance, no glass of water would be missed yet.
 */
export function moveToDaytime(): void {
  const offset = 13 - new Date().getUTCHours();
  process.env.TZ = `Etc/GMT${offset > 0 ? '-' : '+'}${Math.abs(offset)}`;
}

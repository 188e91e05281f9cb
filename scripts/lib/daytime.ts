/**
 * Moves this process, and all that it starts from now on, to a time zone in which it is early in the afternoon: so the
 * hour of a run changes nothing. Just after midnight, for instance, nobody has missed a glass of water yet.
 */
export function moveToDaytime(): void {
  const offset = 13 - new Date().getUTCHours();
  process.env.TZ = `Etc/GMT${offset > 0 ? '-' : '+'}${Math.abs(offset)}`;
}

import type { texts } from '@/components/jogging/texts';
import { fmt } from '@/constants/i18n';
import type { Outcome } from '@/lib/jogging/jogging';
import { CAP_S, GOAL_S, LEAST_S } from '@/lib/jogging/session';

type Texts = Record<keyof typeof texts, string>;

/** The dialog's text after a run. `tally` includes this run. */
export function outcomeText(t: Texts, { seconds, logged }: Outcome, tally: number) {
  const [m, s] = [Math.floor(seconds / 60), seconds % 60];
  const time = m > 0 ? fmt(t.minutesAndSeconds, { m, s }) : fmt(t.onlySeconds, { s });
  /** Whether a part of the run is missing in the journal. */
  const lost = seconds >= LEAST_S && logged !== 'all';
  const say = (title: string, body: string) => ({ title, body: fmt(body, { time, n: tally }), lost });
  if (seconds < LEAST_S) return say(t.shortTitle, t.shortBody);
  if (logged === 'none') return say(t.lostTitle, t.lostBody);
  if (logged === 'part') return say(t.lostTitle, t.partLostBody);
  if (seconds >= CAP_S) return say(t.capTitle, t.capBody);
  return seconds >= GOAL_S ? say(t.doneTitle, t.doneBody) : say(t.partTitle, t.partBody);
}

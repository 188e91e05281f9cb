import type { HealthRange, HealthRecord } from '@/lib/platform/health-store';

interface Session {
  startTime: string;
  endTime: string;
  metadata?: { dataOrigin?: string };
}

const start = ({ startTime }: Session) => Date.parse(startTime);
const end = ({ endTime }: Session) => Date.parse(endTime);

export const minutesOf = (session: Session): number => Math.max(0, (end(session) - start(session)) / 60_000);

/** Whether the sessions are reports of two apps about the same night or the same workout. */
function areTwins(one: Session, other: Session): boolean {
  if (one.metadata?.dataOrigin === other.metadata?.dataOrigin) return false;
  const shared = Math.min(end(one), end(other)) - Math.max(start(one), start(other));
  return shared / 60_000 > Math.min(minutesOf(one), minutesOf(other)) / 2;
}

/** Removes sessions that two apps have reported. The one with the higher `worth` is kept. */
export function withoutTwins<T extends Session>(
  sessions: T[],
  worth: (session: T) => number = minutesOf,
): T[] {
  const kept: T[] = [];
  for (const session of [...sessions].sort((a, b) => worth(b) - worth(a))) {
    if (!kept.some((other) => areTwins(session, other))) kept.push(session);
  }
  return sessions.filter((session) => kept.includes(session));
}

const DAY_MINUTES = 24 * 60;

/**
 * The sleep sessions that began in this night. If two apps report the same sleep, the report with sleep stages is
 * preferred.
 */
export function sleepOf(night: HealthRange, sessions: HealthRecord<'SleepSession'>[]) {
  const [from, to] = [Date.parse(night.startTime), Date.parse(night.endTime)];
  return withoutTwins(
    sessions.filter((session) => start(session) >= from && start(session) <= to),
    (session) => minutesOf(session) + (session.stages?.length ? DAY_MINUTES : 0),
  );
}

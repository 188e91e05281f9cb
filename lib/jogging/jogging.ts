import { beforeKickOut } from '@/lib/auth/open-work';
import { noteJoggingPage } from '@/lib/jogging/open-page';
import {
  checkRecentActivity,
  fetchTodayJogging,
  insertJoggingRecord,
  type JoggingEntry,
  type JoggingRow,
  newEntry,
  type RecentActivity,
} from '@/lib/jogging/records';
import { CAP_S, type Clock, createSession, GOAL_S, LEAST_S } from '@/lib/jogging/session';
import { loadLocalSessions, saveLocalSessions } from '@/lib/jogging/tally';
import { onAppPhase } from '@/lib/platform/app-state';
import { haptic } from '@/lib/platform/haptics';
import { APP_EVENT_DAY_CHANGED, onAppEvent } from '@/lib/tab-events';
import { createStore, type ReadableStore } from '@/lib/utils/store';

export interface Outcome {
  seconds: number;
  /** How much of the run is stored. `part` means only its first five minutes. */
  logged: 'all' | 'part' | 'none';
}

export interface Jogging {
  /** Number of today's sessions that reached five minutes, including the current one. */
  tally: number;
  records: readonly JoggingRow[];
  /** Whether the records could not be loaded. */
  unread: boolean;
  /** Increases each time a session reaches its goal. */
  goals: number;
  /** Whether a run is about to start, while recent meals are being looked up. */
  starting: boolean;
  /** Whether a run that has ended is being stored. */
  saving: boolean;
  outcome: Outcome | null;
}

/** The jogging of one user: its sessions, their records and the day's tally. */
export function createJogging(userId: string | undefined, every?: Clock) {
  const store = createStore<Jogging>({
    tally: loadLocalSessions(),
    records: [],
    unread: false,
    goals: 0,
    starting: false,
    saving: false,
    outcome: null,
  });
  const patch = (change: Partial<Jogging>) => store.set((held) => ({ ...held, ...change }));
  const session = createSession({ onGoal: reachGoal, onCap: () => end(CAP_S) }, every);
  let isOpen = false;
  let asking = false;
  let entry: JoggingEntry | null = null;
  /** Resolves to whether the first five minutes were stored. Null until the goal is reached. */
  let goalSaved: Promise<boolean> | null = null;
  /** Resolves when the last run that has ended is stored. */
  let ended = Promise.resolve();

  async function loadRecords() {
    if (!userId) return;
    const records = await fetchTodayJogging(userId);
    patch(records ? { records, unread: false } : { unread: true });
  }

  /** Stores the run and resolves to whether that worked. Without a user nothing is stored, which counts as success. */
  async function save(seconds: number): Promise<boolean> {
    if (!userId) return true;
    entry ??= newEntry();
    const { success } = await insertJoggingRecord(userId, seconds, entry);
    void loadRecords();
    return success;
  }

  function reachGoal() {
    haptic('success');
    const tally = loadLocalSessions() + 1;
    saveLocalSessions(tally);
    store.set((held) => ({ ...held, tally, goals: held.goals + 1 }));
    goalSaved = save(GOAL_S);
  }

  function end(seconds: number) {
    ended = finish(seconds);
  }

  async function finish(seconds: number) {
    if (seconds >= CAP_S) haptic('success');
    if (seconds < LEAST_S) return patch({ outcome: { seconds, logged: 'none' } });
    patch({ saving: true });
    const fiveMinutes = (await goalSaved) ?? false;
    const isMore = seconds >= GOAL_S + 60;
    const all = (fiveMinutes && !isMore) || (await save(seconds));
    patch({ saving: false, outcome: { seconds, logged: all ? 'all' : fiveMinutes ? 'part' : 'none' } });
  }

  /** Stops the run. Resolves when it is stored, even if the run had ended before. */
  function stop(): Promise<void> {
    const seconds = session.stop();
    if (seconds !== null) end(seconds);
    return ended;
  }

  return {
    store: store as ReadableStore<Jogging>,
    session: session.store,
    beat: session.beat,

    /** Starts, pauses or resumes a run. Soon after water or a meal, `ask` has to confirm the start. */
    async tap(ask: (recent: RecentActivity) => Promise<boolean>): Promise<void> {
      const { phase } = session.store.get();
      if (phase === 'running') return session.pause();
      if (phase === 'paused') return session.resume();
      if (phase !== 'idle' || asking || store.get().saving) return;
      asking = true;
      patch({ starting: true });
      const recent = userId ? await checkRecentActivity(userId) : null;
      patch({ starting: false });
      const begins = !recent || !(recent.hasWater || recent.hasMeal) || (await ask(recent));
      asking = false;
      if (!begins || !isOpen) return;
      entry = null;
      goalSaved = null;
      session.begin();
    },

    stop,

    closeOutcome: () => patch({ outcome: null }),

    /** Stores the run again after an outcome of `part` or `none`. */
    saveAgain(): void {
      const { outcome } = store.get();
      patch({ outcome: null });
      if (outcome) end(outcome.seconds);
    },

    loadRecords,

    /** Called when the page opens. The returned function has to be called when the page closes. */
    open(): () => void {
      isOpen = true;
      void loadRecords();
      const stops = [
        noteJoggingPage(),
        beforeKickOut(stop),
        onAppPhase((phase) => {
          if (phase !== 'active') session.pause();
        }),
        onAppEvent(APP_EVENT_DAY_CHANGED, () => {
          patch({ tally: loadLocalSessions() });
          void loadRecords();
        }),
      ];
      return () => {
        isOpen = false;
        stops.forEach((stop) => stop());
        session.close();
      };
    },
  };
}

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
  /** What the journal holds of it: a run can have stored its five minutes and not the rest. */
  logged: 'all' | 'part' | 'none';
}

export interface Jogging {
  /** Sessions of five minutes today, this one included once it has come so far. */
  tally: number;
  records: readonly JoggingRow[];
  /** The records could not be read. */
  unread: boolean;
  /** Counts up with each goal that is reached. */
  goals: number;
  /** A run was asked for, and the journal is read first. */
  starting: boolean;
  /** A run has ended and is being stored. */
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
  /** Whether the five minutes are stored. */
  let goalSaved: Promise<boolean> | null = null;
  /** Settles when the last run that has ended is stored. */
  let ended = Promise.resolve();

  async function loadRecords() {
    if (!userId) return;
    const records = await fetchTodayJogging(userId);
    patch(records ? { records, unread: false } : { unread: true });
  }

  /** Without a user there is no journal, and so nothing that could fail. */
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

  /** Resolves when the run is stored, also when it has ended before. */
  function stop(): Promise<void> {
    const seconds = session.stop();
    if (seconds !== null) end(seconds);
    return ended;
  }

  return {
    store: store as ReadableStore<Jogging>,
    session: session.store,
    beat: session.beat,

    /** Begins, pauses or resumes. Right after a drink or a meal `ask` is asked whether to begin all the same. */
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

    /** After an outcome of which the journal lacks something. */
    saveAgain(): void {
      const { outcome } = store.get();
      patch({ outcome: null });
      if (outcome) end(outcome.seconds);
    },

    loadRecords,

    /** For as long as the page is there. */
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

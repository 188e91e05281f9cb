import { createStore, type ReadableStore } from '@/lib/utils/store';

export const GOAL_S = 300;
export const CAP_S = 1800;
/** Shorter runs are not recorded. */
export const LEAST_S = 60;
/** The last seconds before the goal and before the cap are counted down. */
export const FINAL_GOAL_S = 10;
export const FINAL_CAP_S = 30;
/** One step at 180 a minute. */
const BEAT_MS = 333;
const COUNTDOWN = 5;

export type Phase = 'idle' | 'prestart' | 'running' | 'paused';

export interface Session {
  phase: Phase;
  /** What is left of the countdown, 5 to 0. */
  precount: number;
  /** Seconds of running; pauses do not count. */
  elapsed: number;
}

const IDLE: Session = { phase: 'idle', precount: COUNTDOWN, elapsed: 0 };

/** Calls `run` again and again until the returned function is called. */
export type Clock = (ms: number, run: () => void) => () => void;

const systemClock: Clock = (ms, run) => {
  const timer = setInterval(run, ms);
  return () => clearInterval(timer);
};

interface Events {
  /** Five minutes are done; once a session. */
  onGoal: () => void;
  /** The session has ended by itself after half an hour. */
  onCap: () => void;
}

/** One person's jogging, from the countdown to the stop. It knows nothing of screens, sounds and records. */
export function createSession({ onGoal, onCap }: Events, every: Clock = systemClock) {
  const store = createStore(IDLE);
  /** Changes with each step. */
  const beat = createStore<0 | 1>(0);
  let timers: (() => void)[] = [];

  function enter(phase: Phase, change: Partial<Session> = {}) {
    for (const stop of timers) stop();
    timers = [];
    store.set((held) => ({ ...held, ...change, phase }));
    if (phase === 'prestart') timers = [every(1000, countDown)];
    if (phase === 'running') {
      timers = [every(1000, tick), every(BEAT_MS, () => beat.set((held) => (held === 0 ? 1 : 0)))];
    }
  }

  function countDown() {
    const precount = store.get().precount - 1;
    if (precount > 0) store.set((held) => ({ ...held, precount }));
    else enter('running', { precount, elapsed: 0 });
  }

  function tick() {
    const elapsed = store.get().elapsed + 1;
    store.set((held) => ({ ...held, elapsed }));
    if (elapsed === GOAL_S) onGoal();
    if (elapsed >= CAP_S) {
      enter('idle', IDLE);
      onCap();
    }
  }

  const pause = () => {
    if (store.get().phase === 'running') enter('paused');
  };

  return {
    store: store as ReadableStore<Session>,
    beat: beat as ReadableStore<0 | 1>,
    pause,

    begin() {
      if (store.get().phase === 'idle') enter('prestart', IDLE);
    },

    resume() {
      if (store.get().phase === 'paused') enter('running');
    },

    /** Gives the seconds that were run; null when there is nothing to stop. */
    stop(): number | null {
      const { phase, elapsed } = store.get();
      if (phase !== 'running' && phase !== 'paused') return null;
      enter('idle', IDLE);
      return elapsed;
    },

    /** For a page that is closed. */
    close: () => enter('idle', IDLE),
  };
}

/** The dial's text: what is left to the goal, then the time that was run, and at last what is left to the cap. */
export function formatTimer(elapsed: number): string {
  const clock = (seconds: number) =>
    `${String(Math.floor(seconds / 60)).padStart(2, '0')}:${String(seconds % 60).padStart(2, '0')}`;
  if (elapsed >= CAP_S - FINAL_CAP_S) return clock(Math.max(0, CAP_S - elapsed));
  return elapsed < GOAL_S ? clock(GOAL_S - elapsed) : `${clock(elapsed)}+`;
}

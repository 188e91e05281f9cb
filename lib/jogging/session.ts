import { createStore, type ReadableStore } from '@/lib/utils/store';

export const GOAL_S = 300;
export const CAP_S = 1800;
/** Runs with fewer seconds are not recorded. */
export const LEAST_S = 60;
/** The last seconds before the goal and before the cap are counted down. */
export const FINAL_GOAL_S = 10;
export const FINAL_CAP_S = 30;
/** Time between two steps, at 180 steps a minute. */
const BEAT_MS = 333;
const COUNTDOWN = 5;

export type Phase = 'idle' | 'prestart' | 'running' | 'paused';

export interface Session {
  phase: Phase;
  /** Seconds left of the countdown, 5 to 0. */
  precount: number;
  /** Seconds of running; pauses do not count. */
  elapsed: number;
}

const IDLE: Session = { phase: 'idle', precount: COUNTDOWN, elapsed: 0 };

/** Calls `run` every `ms` milliseconds until the returned function is called. */
export type Clock = (ms: number, run: () => void) => () => void;

const systemClock: Clock = (ms, run) => {
  const timer = setInterval(run, ms);
  return () => clearInterval(timer);
};

interface Events {
  /** Called once a session, after five minutes of running. */
  onGoal: () => void;
  /** Called when the session has ended by itself after half an hour. */
  onCap: () => void;
}

/**
 * The phases and the time of a jogging session, from the countdown to the stop. The caller handles sounds and records.
 */
export function createSession({ onGoal, onCap }: Events, every: Clock = systemClock) {
  const store = createStore(IDLE);
  /** Changes its value with each step. */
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

    /** Returns the seconds that were run, or null if there is nothing to stop. */
    stop(): number | null {
      const { phase, elapsed } = store.get();
      if (phase !== 'running' && phase !== 'paused') return null;
      enter('idle', IDLE);
      return elapsed;
    },

    /** Ends the session without a result, for a page that closes. */
    close: () => enter('idle', IDLE),
  };
}

/** The dial's text: the time left to the goal, then the time that was run, and at last the time left to the cap. */
export function formatTimer(elapsed: number): string {
  const clock = (seconds: number) =>
    `${String(Math.floor(seconds / 60)).padStart(2, '0')}:${String(seconds % 60).padStart(2, '0')}`;
  if (elapsed >= CAP_S - FINAL_CAP_S) return clock(Math.max(0, CAP_S - elapsed));
  return elapsed < GOAL_S ? clock(GOAL_S - elapsed) : `${clock(elapsed)}+`;
}

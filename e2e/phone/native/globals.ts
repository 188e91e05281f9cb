/*
 * Gives the app's global object its timers, logging, encoding and the hooks that React Native
 * expects. Timers of all kinds share one counter and one map from id to the pending timer, so one
 * clearing function serves them all. Native events go the other way, through the returned
 * function, to the emitter that JavaScript has registered.
 */
import type { App, Timer } from '../app';
import type { Data } from '../views/tree';

type Job = (...given: unknown[]) => void;

const ERROR_LEVEL = 3;
/** Recognises React's warnings by a link in them, since React doesn't log all of them as errors. */
const OF_REACT = /react\.dev\/link/;

/** Installs the global functions of the phone's engine and of React Native's C++ code. Returns `emit` for `App`. */
export function installGlobals(app: App): (name: string, payload: unknown) => void {
  const { main } = app;
  const timers = new Map<number, Timer>();
  let lastTimer = 0;

  // A delay that is missing, negative or not a number becomes 0, while a numeric string such as
  // '250' counts as 250.
  const start = (id: number, name: string, milliseconds: unknown, job: () => void) =>
    void timers.set(id, app.later(name, Math.max(0, Number(milliseconds) || 0), job));
  const clear = (id: number) => {
    app.cancel(timers.get(id));
    timers.delete(id);
  };
  const startOnce = (name: string, milliseconds: unknown, job: () => void) => {
    const id = ++lastTimer;
    start(id, name, milliseconds, () => {
      timers.delete(id);
      job();
    });
    return id;
  };

  /** The JavaScript modules that React Native has registered for calls from native code. */
  const callable = new Map<string, () => Record<string, Job>>();

  Object.assign(main.global, {
    global: main.global,
    nativePerformanceNow: app.now,
    nativeLoggingHook(message: string, level: number) {
      // The link is tested first and at every level, so a React warning logged as an error is
      // reported once, as a warning.
      if (OF_REACT.test(message)) app.fault('warning of React', message);
      else if (level === ERROR_LEVEL) app.fault('console error', message);
    },
    HermesInternal: {
      hasPromise: () => true,
      getRuntimeProperties: () => ({}),
      enablePromiseRejectionTracker() {},
    },

    setTimeout: (job: Job, milliseconds?: number, ...given: unknown[]) =>
      startOnce('setTimeout', milliseconds, () => job(...given)),
    setInterval(job: Job, milliseconds?: number, ...given: unknown[]) {
      const id = ++lastTimer;
      const repeat = () =>
        start(id, 'setInterval', milliseconds || 1, () => {
          // The next round is scheduled before the job runs, under the same id. A job that clears
          // its own interval therefore cancels that round; in the opposite order, the interval
          // would start again after being cleared.
          repeat();
          job(...given);
        });
      repeat();
      return id;
    },
    clearTimeout: clear,
    clearInterval: clear,
    requestAnimationFrame: (job: Job) => startOnce('a frame', 16, () => job(app.now())),
    cancelAnimationFrame: clear,

    TextEncoder: class {
      encoding = 'utf-8';
      encode = (text = '') => main.make.bytes(Buffer.from(String(text), 'utf8'));
    },
    atob,
    btoa,

    RN$Bridgeless: true,
    RN$isRuntimeReady: () => true,
    RN$useAlwaysAvailableJSErrorHandling: false,
    RN$registerCallableModule: (name: string, make: () => Record<string, Job>) =>
      void callable.set(name, make),
  });

  // An event is dropped without an error as long as the emitter isn't registered.
  return (name, payload) =>
    void app.run(name, () =>
      callable
        .get('RCTDeviceEventEmitter')?.()
        .emit(name, main.copy(payload as Data)),
    );
}

/*
 * Plays the native side of worklets with a second engine, `ui`, next to the app's own. Values
 * cross between the two in packed form: `#module` gives each engine the functions that pack them,
 * and `values` unpacks them for the engine that needs them. The constructor prepares `ui`, while
 * `install` and `installReanimated` add globals to the app's engine. Scheduled worklets, frames
 * and events go through `run`, and calls back to the app go through `app.run`.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';

import type { App } from '../app';
import { Engine } from '../engine';
import { describeError } from '../faults';
import { packages, versionOf } from '../specs/packages';
import type { Data } from '../views/tree';
import { Reanimated } from './reanimated';
import { Values, type Call, type Packed } from './values';

/** Longer than a frame on a phone, because here every frame takes time from the app's own code. */
const FRAME_MS = 40;
const KIND = { main: 1, ui: 2 };
const FOLDER = path.join(packages, 'react-native-worklets');

/** JavaScript that react-native-worklets keeps in its C++ sources, for the engine of worklets. */
const UNPACKERS = [
  'ValueUnpacker',
  'SynchronizableUnpacker',
  'ShareableHostUnpacker',
  'ShareableGuestUnpacker',
];
/**
 * Joins the raw strings of the file in order, since a script may be split over several of them. A
 * file without any gives an empty script.
 */
function codeOf(unpacker: string): string {
  const source = readFileSync(path.join(FOLDER, `Common/cpp/worklets/Resources/${unpacker}.cpp`), 'utf8');
  return [...source.matchAll(/R"DELIMITER__\(([\s\S]*?)\)DELIMITER__"/g)].map(([, code]) => code).join('');
}

/**
 * The native half of react-native-worklets and of react-native-reanimated. Worklets run on the thread that draws, in a
 * separate engine that has only the values they bring along.
 */
export class Worklets {
  readonly ui = new Engine();
  readonly values: Values;
  readonly #reanimated: Reanimated;
  #frames: Call[] = [];

  constructor(private readonly app: App) {
    this.values = new Values(app.tree, this.ui, app.phone.isDevelopment);
    this.#reanimated = new Reanimated(app, this);
    // Comes after `values` is set, because the globals made here capture it.
    this.#prepareUI();
  }

  /** Runs a job in the engine of worklets. An exception in it is a fault, since it would end the app, too. */
  run(job: () => unknown): void {
    // The job waits until the JavaScript that is running now has finished. The app may have ended
    // by then, so `isAlive` is checked inside the callback.
    setImmediate(() => {
      if (!this.app.isAlive) return;
      try {
        job();
      } catch (error) {
        this.app.fault('exception', `in a worklet: ${describeError(error)}`);
      }
    });
  }

  /** Passes an event of a view to the worklets that listen to it. */
  hear(tag: number, name: string, payload: Data): void {
    this.#reanimated.hear(tag, name, payload);
  }

  install(): boolean {
    const { main } = this.app;
    Object.assign(main.global, {
      __RUNTIME_KIND: KIND.main,
      _WORKLET: false,
      _IS_FABRIC: true,
      _WORKLETS_VERSION_CPP: versionOf('react-native-worklets'),
      __workletsModuleProxy: this.#module(main),
    });
    return true;
  }

  installReanimated(): boolean {
    this.#reanimated.install(versionOf('react-native-reanimated'));
    return true;
  }

  #prepareUI(): void {
    const { app, ui, values } = this;
    const module = this.#module(ui);
    // The arguments travel as one packed array, which is spread on arrival: a packed [1, 2]
    // becomes `call(1, 2)`. Without `given`, the call gets no arguments.
    const callOnMain = (call: Call, given?: unknown) => {
      const packed = given === undefined ? null : values.read(ui, given);
      app.run('a call from a worklet', () =>
        call(...(packed ? (values.unpack(packed, app.main) as unknown[]) : [])),
      );
    };
    Object.assign(ui.global, {
      global: ui.global,
      __DEV__: app.phone.isDevelopment,
      __RUNTIME_KIND: KIND.ui,
      _WORKLET: true,
      _LABEL: 'UI',
      _IS_FABRIC: true,
      __workletsModuleProxy: module,
      performance: ui.object({ now: app.now }),
      _toString: String,
      // Only the first request sets the timer; later ones join the same frame.
      requestAnimationFrame: (callback: Call) => {
        this.#frames.push(callback);
        if (this.#frames.length === 1) app.later('a frame', FRAME_MS, () => this.#runFrame());
      },
      // Only a packed function can be called this way; other content throws into the worklet that
      // asked.
      _scheduleRemoteFunctionOnJS(held: object, given?: object) {
        const { content } = values.read(ui, held);
        if (content.kind === 'function') callOnMain(content.call, given);
        else throw ui.error('[Worklets] Incompatible object passed to scheduleOnJS.');
      },
      _scheduleHostFunctionOnJS: callOnMain,
      // Development builds contain the source of each worklet, which this function evaluates.
      evalWithSourceUrl: app.phone.isDevelopment
        ? (code: string, url?: string) => ui.run(code, url || 'worklet')
        : undefined,
    });
    // Worklets also find the packing functions as globals: `createSerializableNumber` becomes
    // `_createSerializableNumber`.
    for (const [name, create] of Object.entries(module)) {
      if (name.startsWith('createSerializable')) ui.global[`_${name}`] = create;
    }
    // Runs after the globals above are set, so that these scripts can use them.
    for (const name of UNPACKERS) ui.run(codeOf(name), name);
  }

  /**
   * The list is replaced before the callbacks run. A callback that asks for another frame thus
   * lands in the new list and, as its first entry, starts a new timer. All callbacks of a frame
   * get the same time.
   */
  #runFrame(): void {
    const [callbacks, time] = [this.#frames, this.app.now()];
    this.#frames = [];
    for (const callback of callbacks) this.run(() => callback(time));
  }

  /** The native module that the package's JavaScript calls, for one of the two engines. */
  #module(engine: Engine) {
    const { ui, values } = this;
    const hold: Values['hold'] = values.hold.bind(values);
    const read = (object: unknown) => values.read(engine, object);
    const plain = (value: unknown) => hold(engine, { kind: 'plain', value });
    // The property values must be packed already, or `read` throws. `source` is the object by
    // which a view is recognized, because `object` may be a copy that stands for none.
    const holdObject =
      (kind: 'object' | 'worklet' | 'initializer') => (object: object, isKept?: boolean, source?: object) => {
        const held = hold(engine, { kind, ...values.properties(engine, object, source) });
        read(held).isKept = isKept ?? false;
        return held;
      };
    const holdItems = (kind: 'array' | 'set') => (items: Iterable<unknown>) =>
      hold(engine, { kind, items: Array.from(items, read) });
    // The worklet is unpacked at once and only its call is delayed, so a wrong object throws to
    // the caller instead of becoming a fault.
    const schedule = (worklet: object) => {
      const packed = read(worklet);
      this.run(values.unpack(packed, ui) as Call);
    };
    // Skips `run`, so the caller waits and gets the worklet's exceptions itself. The worklet has
    // to return a packed value or undefined, which is then unpacked for the calling engine.
    const runNow = (worklet: object) => {
      const result = (values.unpack(read(worklet), ui) as Call)();
      return values.unpack(values.read(ui, result), engine);
    };
    // Returns the content itself, not a copy. Objects held in either engine lead to the same
    // `Packed`, so a value set through one is seen through the other.
    const shared = (held: object) => read(held).content as { value: Packed };
    const readShared = (held: object) => values.unpack(shared(held).value, engine);

    return engine.object({
      createSerializableBigInt: plain,
      createSerializableBoolean: plain,
      createSerializableNumber: plain,
      createSerializableString: plain,
      createSerializableHostObject: plain,
      createSerializableNull: () => plain(null),
      createSerializableUndefined: () => plain(undefined),
      createSerializableInitializer: holdObject('initializer'),
      createSerializableObject: holdObject('object'),
      createSerializableWorklet: holdObject('worklet'),
      // `home` records where the function lives: unpacked there, it is the function itself,
      // elsewhere an object that stands for it.
      createSerializableFunction: (call: Call) => hold(engine, { kind: 'function', call, home: engine }),
      createSerializableArray: holdItems('array'),
      createSerializableSet: holdItems('set'),

      scheduleOnUI: schedule,
      runOnUISync: runNow,
      reportFatalErrorOnJS: (message: string, stack: string, name: string) =>
        this.app.fault('exception', `in a worklet: ${name}: ${message}\n${stack}`),

      createSynchronizable: (value: object) => hold(engine, { kind: 'synchronizable', value: read(value) }),
      synchronizableGetDirty: readShared,
      synchronizableGetBlocking: readShared,
      synchronizableSetBlocking: (held: object, value: object) => void (shared(held).value = read(value)),
      // With `atOnce`, the value is made in the engine of worklets now rather than at its first
      // use. The result can be dropped here, because the `Packed` keeps it.
      createShareable(_: number, initial: object, atOnce: boolean, forHost: object, forGuest: object) {
        const parts = { initial: read(initial), forHost: read(forHost), forGuest: read(forGuest) };
        const held = hold(engine, { kind: 'shareable', ...parts });
        if (atOnce) values.unpack(read(held), ui);
        return held;
      },

      getStaticFeatureFlag: () => false,
      setDynamicFeatureFlag() {},
      getUIRuntimeHolder: () => engine.make.object(),
      getUISchedulerHolder: () => engine.make.object(),
    });
  }
}

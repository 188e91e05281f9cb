/*
 * Connects worklets with the app's views in both directions. `registerEventHandler` stores a
 * packed worklet, and `hear` later runs it in the engine of worklets for matching events. The
 * other way, worklets call `_updateProps`, which hands new properties to `app.views`. `install`
 * sets up both sides by filling the globals of the two engines.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';

import type { App } from '../app';
import { packages } from '../specs/packages';
import type { Data } from '../views/tree';
import type { Worklets } from './index';
import type { Call, Packed } from './values';

const FLAGS = path.join(packages, 'react-native-reanimated/src/featureFlags/staticFlags.json');

/** The native half of react-native-reanimated: worklets get the events of views and change their properties. */
export class Reanimated {
  /**
   * Worklets stay packed here and are unpacked for each event.
   */
  readonly #listeners = new Map<number, { name: string; tag: number; worklet: Packed }>();
  #lastListener = 0;

  constructor(
    private readonly app: App,
    private readonly worklets: Worklets,
  ) {}

  /**
   * A listener with tag -1 hears the event from every view, others only from their own.
   */
  hear(tag: number, name: string, payload: Data): void {
    const { ui, values } = this.worklets;
    for (const listener of this.#listeners.values()) {
      if (listener.name !== name || ![-1, tag].includes(listener.tag)) continue;
      this.worklets.run(() => {
        // Each listener gets its own copy of the event, made in the engine that reads it. The name
        // carries the tag in front: tag 7 and 'onScroll' give '7onScroll'.
        const event = ui.copy({ ...payload, eventName: `${tag}${name}` });
        (values.unpack(listener.worklet, ui) as Call)(this.app.now(), event);
        // Runs what the worklet queued, right after it. The call is optional because the global
        // may not be set.
        (ui.global.__callMicrotasks as Call | undefined)?.();
      });
    }
  }

  /**
   * Needs `_microtaskQueueFinalizers` to exist in the engine of worklets already, since it pushes
   * to that array.
   */
  install(version: string): void {
    const { app, worklets } = this;
    const { main, tree } = app;
    const { ui, values } = worklets;
    const nothing = () => {};
    const flags = JSON.parse(readFileSync(FLAGS, 'utf8')) as Record<string, boolean>;
    Object.assign(ui.global, {
      _updateProps(operations: { shadowNodeWrapper: object; updates: Data }[]) {
        for (const { shadowNodeWrapper, updates } of operations) {
          // An object that stands for no view is skipped, and the remaining operations still
          // apply.
          const node = tree.nodeOf(shadowNodeWrapper);
          if (node) app.views.animate(node, updates);
        }
      },
      _getAnimationTimestamp: app.now,
      _notifyAboutProgress: nothing,
      _notifyAboutEnd: nothing,
      _setGestureState: nothing,
    });
    (ui.global._microtaskQueueFinalizers as Call[]).push(nothing);

    Object.assign(main.global, {
      _REANIMATED_VERSION_CPP: version,
      _REANIMATED_IS_REDUCED_MOTION: false,
      _WORKLET_RUNTIME: main.make.bytes(new Uint8Array(8)).buffer,
      __reanimatedModuleProxy: main.object({
        // Reads the worklet at once, so an object that isn't packed throws here and not at the
        // first event. Ids count up from 1 and aren't used again after a listener is removed.
        registerEventHandler: (worklet: object, name: string, tag: number) => {
          this.#listeners.set(++this.#lastListener, { name, tag, worklet: values.read(main, worklet) });
          return this.#lastListener;
        },
        unregisterEventHandler: (id: number) => void this.#listeners.delete(id),
        // A flag that the package's file doesn't list gives undefined.
        getStaticFeatureFlag: (name: string) => flags[name],
        setDynamicFeatureFlag: nothing,
        // Transitions and keyframes are left out: views appear, change and disappear at once.
        configureLayoutAnimationBatch: nothing,
        setShouldAnimateExitingForTag: nothing,
        // The array is made in the app's engine, whose code receives it.
        getSettledUpdates: () => main.make.array([]),
        setViewStyle: nothing,
        markNodeAsRemovable: nothing,
        unmarkNodeAsRemovable: nothing,
        registerCSSKeyframes: nothing,
        unregisterCSSKeyframes: nothing,
        applyCSSAnimations: nothing,
        unregisterCSSAnimations: nothing,
        runCSSTransition: nothing,
        unregisterCSSTransition: nothing,
      }),
    });
  }
}

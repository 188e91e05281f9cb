import { readFileSync } from 'node:fs';
import path from 'node:path';
import { performance } from 'node:perf_hooks';
import vm from 'node:vm';

import { Engine } from './engine';
import { BUNDLE, describeError, type FaultKind } from './faults';
import { installExpoModules } from './native/expo';
import { installGlobals } from './native/globals';
import { Permissions } from './native/permissions';
import { installTurboModules } from './native/turbo-modules';
import type { Phone } from './phone';
import { Views } from './views';
import { Fields } from './views/fields';
import { Layout } from './views/layout';
import { makePropertyCheck } from './views/properties';
import { Tree, type Data } from './views/tree';
import { Worklets } from './worklets';

/** What the person tapped to start the app. Without either field, it was the app's icon. */
export interface Launch {
  /** Matches the title of the tapped notification. */
  notification?: RegExp;
  /** The id of a quick action. */
  quickAction?: string;
}

export interface Timer {
  due: number;
  timeout: NodeJS.Timeout;
}

const ROOT_TAG = 11;

const scripts = new Map<string, vm.Script>();
/** Compiles each file once and keeps the script for later starts. */
function scriptOf(file: string): vm.Script {
  const script = scripts.get(file) ?? new vm.Script(readFileSync(file, 'utf8'), { filename: BUNDLE });
  scripts.set(file, script);
  return script;
}

/** One process of the app: from its start until the phone ends it. */
export class App {
  readonly main = new Engine();
  readonly tree: Tree;
  readonly layout: Layout;
  readonly views: Views;
  readonly fields: Fields;
  readonly permissions: Permissions;
  readonly worklets: Worklets;
  readonly checkProperties: (viewName: string, props: Data) => void;
  /** Sends one of the events that React Native's own modules listen to. */
  readonly emit: (name: string, payload: unknown) => void;
  isAlive = true;
  /** Whether the back button has closed the app on its first page. */
  isLeft = false;
  /** The number of requests without an answer yet. */
  requests = 0;
  readonly onEnd: (() => void)[] = [];
  readonly #timers = new Set<Timer>();

  constructor(
    readonly phone: Phone,
    readonly launch: Launch,
  ) {
    this.tree = new Tree(this);
    this.layout = new Layout(this);
    this.views = new Views(this);
    this.fields = new Fields(this);
    this.permissions = new Permissions(phone);
    this.worklets = new Worklets(this);
    this.checkProperties = makePropertyCheck(this);
    this.emit = installGlobals(this);
    installTurboModules(this);
    installExpoModules(this);
  }

  start(): void {
    const script = scriptOf(path.join(this.phone.build, 'app.js'));
    this.run('the start', () => {
      script.runInContext(this.main.context);
      const registry = this.main.global.RN$AppRegistry as {
        runApplication(name: string, parameters: Data, displayMode: number): void;
      };
      const parameters = { rootTag: ROOT_TAG, initialProps: {}, fabric: true };
      registry.runApplication('main', this.main.copy(parameters), 0);
    });
  }

  /** Ends the process without informing the app, as Android does. */
  end(): void {
    this.isAlive = false;
    for (const timer of this.#timers) clearTimeout(timer.timeout);
    for (const close of this.onEnd) close();
  }

  fault(kind: FaultKind, text: string): void {
    if (this.isAlive) this.phone.faults.add(kind, text);
  }

  /** Runs a job of the app. An exception in it is a fault, since it would end the app on a real phone. */
  run<Result>(name: string, job: () => Result): Result | undefined {
    if (!this.isAlive) return undefined;
    try {
      return job();
    } catch (error) {
      this.fault('exception', `in ${name}: ${describeError(error)}`);
      return undefined;
    }
  }

  /**
   * Runs a job of the app after this time. Jobs run in the order in which they are due, which Node alone does not
   * ensure when it is late.
   */
  later(name: string, milliseconds: number, job: () => void): Timer {
    const fire = () => {
      if ([...this.#timers].some(({ due }) => due < timer.due)) {
        timer.timeout = setTimeout(fire, 1);
        return;
      }
      this.#timers.delete(timer);
      this.run(name, job);
    };
    const timer: Timer = { due: this.now() + milliseconds, timeout: setTimeout(fire, milliseconds) };
    this.#timers.add(timer);
    return timer;
  }

  cancel(timer: Timer | undefined): void {
    if (!timer) return;
    clearTimeout(timer.timeout);
    this.#timers.delete(timer);
  }

  readonly now = () => performance.now();

  /** Copies an error of native code into the app's engine. */
  #toApp(error: unknown): Error {
    const { cause, message } = Object(error) as Error;
    return this.main.error([message, cause instanceof Error && cause.message].filter(Boolean).join(': '));
  }

  /** Runs native code that returns its result at once. */
  attempt<Result>(job: () => Result): Result {
    try {
      return job();
    } catch (error) {
      throw this.#toApp(error);
    }
  }

  /** Runs native code that returns a promise. An app that has ended gets no result any more. */
  promise(job: () => Promise<unknown>): object {
    return this.main.make.promise((resolve, reject) => {
      job().then(
        (value) => this.isAlive && resolve(value),
        (error) => this.isAlive && reject(this.#toApp(error)),
      );
    });
  }
}

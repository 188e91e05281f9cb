import { mkdtempSync } from 'node:fs';
import path from 'node:path';

import { backend, SESSION_KEY, signedInKeys, type Account, type AccountWish } from '../accounts';
import { App, type Launch } from './app';
import { find, isAnnounced, read, topWindow, type Wanted } from './eyes';
import { describeError, Faults } from './faults';
import { reach, touch, wait } from './hand';
import { readSpecs } from './specs';
import type { Yoga } from './views/styles';
import type { Data } from './views/tree';

interface Reminder {
  identifier: string;
  content: { title: string; body: string | null; data: Data; dataString: string };
  trigger: Data;
}

/** What stays on the phone when the app ends, apart from files. */
interface Memory {
  permissions: Set<string>;
  reminders: Record<string, Reminder>;
  secrets: Record<string, string>;
  stores: Record<string, { key: string | undefined; data: Data }>;
}

const PATIENCE_MS = 30_000;
const LOOK_MS = 50;
const QUIET_MS = 250;
/** The longest waits for a page that keeps changing, and for requests without an answer. */
const RESTLESS_MS = 1000;
const UNANSWERED_MS = 5000;

/** A new phone with the app on it, and the person who uses the phone. */
export class Phone {
  readonly specs = readSpecs();
  readonly faults: Faults;
  /** The folder for the app's files. */
  readonly disk: string;
  readonly memory: Memory = { permissions: new Set(), reminders: {}, secrets: {}, stores: {} };
  /** The ids of the quick actions that the app's icon offers. */
  quickActions: string[] = [];
  /** Whether the app has hidden its splash screen. */
  isAppShown = false;
  #app?: App;

  readonly isDevelopment: boolean;

  /** `build` is the folder with the app's script and its source map, called "development" or "production". */
  constructor(
    readonly build: string,
    readonly yoga: Yoga,
  ) {
    this.isDevelopment = path.basename(build) === 'development';
    this.faults = new Faults(path.join(build, 'app.js.map'));
    this.disk = mkdtempSync(path.join(build, 'phone-'));
    process.on('unhandledRejection', (error) =>
      this.#app?.fault('unhandled rejection', describeError(error)),
    );
  }

  get #running(): App {
    if (!this.#app) throw new Error('The app does not run yet');
    return this.#app;
  }

  /** Starts the app. If it is running, the phone ends that process first. */
  async start(launch: Launch = {}): Promise<void> {
    const { notification } = launch;
    if (notification) {
      // The app schedules a reminder only a moment after its screen shows the setting.
      await this.#until(`No reminder is called ${notification}`, () =>
        Object.values(this.memory.reminders).some(({ content }) => notification.test(content.title)),
      );
    }
    this.end();
    this.isAppShown = false;
    this.#app = new App(this, launch);
    this.#app.start();
    await this.#until('The app did not show itself', () => this.isAppShown);
    await this.#settle();
  }

  /** Starts the app for somebody who is signed in and has finished the set-up. */
  async startSignedIn(wish: AccountWish = {}): Promise<Account> {
    const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' }, ...wish });
    const { [SESSION_KEY]: session, ...keys } = signedInKeys(account);
    const key = 'a'.repeat(32);
    this.memory.secrets.session_store_key = key;
    this.memory.stores.session = { key, data: { [SESSION_KEY]: session } };
    this.memory.stores['mmkv.default'] = { key: undefined, data: { app_language: 'en', ...keys } };
    await this.start();
    return account;
  }

  end(): void {
    this.#app?.end();
  }

  async #until(problem: string, isTrue: () => boolean): Promise<void> {
    const end = Date.now() + PATIENCE_MS;
    while (!isTrue()) {
      if (Date.now() > end) throw new Error(`${problem}. On the screen:\n${read(this.#running)}`);
      await wait(LOOK_MS);
    }
  }

  /** Waits until all requests are answered and the screen stays the same, but no longer than the limits above. */
  async #settle(): Promise<void> {
    const app = this.#running;
    const start = Date.now();
    const isBusy = () => {
      const [passed, quiet] = [Date.now() - start, Date.now() - app.views.lastChange];
      return (app.requests > 0 && passed < UNANSWERED_MS) || (quiet < QUIET_MS && passed < RESTLESS_MS);
    };
    do await wait(LOOK_MS);
    while (isBusy());
  }

  see(wanted: Wanted): Promise<void> {
    return this.#until(`${wanted} did not appear`, () => find(this.#running, wanted).length > 0);
  }

  /** Waits until a screen reader would read this out by itself. */
  hear(wanted: Wanted): Promise<void> {
    return this.#until(`${wanted} was not read out`, () => find(this.#running, wanted).some(isAnnounced));
  }

  gone(wanted: Wanted): Promise<void> {
    return this.#until(`${wanted} did not go away`, () => find(this.#running, wanted).length === 0);
  }

  /** Touches the first view with this name or text, as soon as it can be reached. */
  async press(wanted: Wanted, role?: string): Promise<void> {
    const app = this.#running;
    const end = Date.now() + PATIENCE_MS;
    for (;;) {
      const found = await reach(app, wanted, role);
      if ('view' in found) {
        await touch(app, found.view);
        return this.#settle();
      }
      if (Date.now() > end) throw new Error(`${wanted} ${found.problem}. On the screen:\n${read(app)}`);
      await wait(LOOK_MS);
    }
  }

  /** Replaces the field's text. */
  async type(field: Wanted, text: string): Promise<void> {
    await this.press(field, 'field');
    const app = this.#running;
    app.fields.type(find(app, field, 'field')[0].node, text);
    await this.#settle();
  }

  /** Presses Android's back button. It closes the keyboard if that is open, or else the top window or page. */
  async back(): Promise<void> {
    const app = this.#running;
    const window = topWindow(app);
    if (app.fields.isKeyboardShown) app.fields.showKeyboard(false);
    else if (window) app.views.send(window.node.tag, 'topRequestClose');
    else app.emit('hardwareBackPress', {});
    await this.#settle();
  }

  /** Whether the back button has closed the app. */
  get isAppLeft(): boolean {
    return this.#running.isLeft;
  }
}

import type { MealType } from '@/constants/meal-types';

/*
 * Events between screens and services that do not know each other. Events are not stored: a later subscriber does not
 * get earlier ones.
 */

/**
 * Sent by `useDayClock`. The event does not change the day's row: the next read does, in `lib/records/ledger-day.ts`.
 */
export const APP_EVENT_DAY_CHANGED = 'day-changed';
export const APP_EVENT_HEALTHKIT_READY = 'healthkit-ready';
export const APP_EVENT_OPEN_CAMERA = 'open-camera';
export const APP_EVENT_OPEN_CLINIC_MSG = 'open-clinic-msg';
export const APP_EVENT_CLOSE_CAMERA = 'close-camera';
export const APP_EVENT_MEALS_CHANGED = 'meals-changed';
export const APP_EVENT_HEALTH_BG_WAKE = 'health-bg-wake';
export const APP_EVENT_FOCUS_KEY_TARGETS = 'focus-key-targets';
export const APP_EVENT_WATER_UNIT_CHANGED = 'water-unit-changed';
export const APP_EVENT_OPEN_CAMERA_WITH_MEAL = 'open-camera-with-meal';
export const APP_EVENT_ANALYZE_IMAGE = 'analyze-image';
export const APP_EVENT_HIGHLIGHT_WATER_REMINDER = 'highlight-water-reminder';
export const APP_EVENT_REMINDER_TAP = 'reminder-tap';
export const APP_EVENT_CLOSE_HOME_MODALS = 'close-home-modals';
export const APP_EVENT_SUPPLEMENTS_CHANGED = 'supplements-changed';
export const APP_EVENT_WELCOME_DONE = 'welcome-done';
export const APP_EVENT_SPLASH_DONE = 'splash-done';
export const APP_EVENT_TOUR_UNBLOCKED = 'tour-unblocked';
export const APP_EVENT_CLINIC_NOTICE_ACKED = 'clinic-notice-acked';

export interface ReminderTapPayload {
  /** "water", "meal", "supplement", "exercise", "coffee" or another type of reminder. */
  reminderType: string;
  /** The meal of a meal reminder. */
  mealType?: string;
}

/** The payload of each event that has one. All other events have none. */
interface Payloads {
  /** The id of the clinic's message. */
  [APP_EVENT_OPEN_CLINIC_MSG]: number;
  [APP_EVENT_OPEN_CAMERA_WITH_MEAL]: { mealType: MealType };
  /** The local address of the picture. */
  [APP_EVENT_ANALYZE_IMAGE]: { uri: string };
  [APP_EVENT_REMINDER_TAP]: ReminderTapPayload;
}
export type PayloadEvent = keyof Payloads;

export type PlainEvent =
  | typeof APP_EVENT_DAY_CHANGED
  | typeof APP_EVENT_HEALTHKIT_READY
  | typeof APP_EVENT_OPEN_CAMERA
  | typeof APP_EVENT_CLOSE_CAMERA
  | typeof APP_EVENT_MEALS_CHANGED
  | typeof APP_EVENT_HEALTH_BG_WAKE
  | typeof APP_EVENT_FOCUS_KEY_TARGETS
  | typeof APP_EVENT_WATER_UNIT_CHANGED
  | typeof APP_EVENT_HIGHLIGHT_WATER_REMINDER
  | typeof APP_EVENT_CLOSE_HOME_MODALS
  | typeof APP_EVENT_SUPPLEMENTS_CHANGED
  | typeof APP_EVENT_WELCOME_DONE
  | typeof APP_EVENT_SPLASH_DONE
  | typeof APP_EVENT_TOUR_UNBLOCKED
  | typeof APP_EVENT_CLINIC_NOTICE_ACKED;

/** The tab screens that scroll to their top when their tab is pressed again. */
export type ScrollableTab = 'index' | 'track' | 'university' | 'profile';

type Unsubscribe = () => void;
type Listener = (...payload: unknown[]) => void;

function createRegistry() {
  const listeners = new Map<string, Set<Listener>>();
  return {
    on(name: string, listener: Listener): Unsubscribe {
      const set = listeners.get(name) ?? new Set();
      listeners.set(name, set.add(listener));
      return () => void set.delete(listener);
    },
    /** Returns a copy, so that a listener that subscribes again while it is called is not called twice. */
    of: (name: string): Listener[] => [...(listeners.get(name) ?? [])],
  };
}

const plain = createRegistry();
const withPayload = createRegistry();
const scrollToTop = createRegistry();

function callAll(name: string, listeners: Listener[], ...payload: unknown[]): void {
  for (const listener of listeners) {
    try {
      listener(...payload);
    } catch (error) {
      console.error(`[AppEvent] ${name} error:`, error);
    }
  }
}

export const onAppEvent = (name: PlainEvent, listener: () => void): Unsubscribe => plain.on(name, listener);

export const emitAppEvent = (name: PlainEvent): void => callAll(name, plain.of(name));

export const onAppEventWithPayload = <Name extends PayloadEvent>(
  name: Name,
  listener: (payload: Payloads[Name]) => void,
): Unsubscribe => withPayload.on(name, listener as Listener);

export const emitAppEventWithPayload = <Name extends PayloadEvent>(
  name: Name,
  payload: Payloads[Name],
): void => callAll(name, withPayload.of(name), payload);

export const onScrollToTop = (tab: ScrollableTab, listener: () => void): Unsubscribe =>
  scrollToTop.on(tab, listener);

export const emitScrollToTop = (tab: ScrollableTab): void => {
  for (const listener of scrollToTop.of(tab)) listener();
};

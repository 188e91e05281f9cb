import type { View } from 'react-native';

import { kv } from '@/lib/kv';
import { kvStore } from '@/lib/platform/kv-store';
import { APP_EVENT_TOUR_UNBLOCKED, emitAppEvent } from '@/lib/tab-events';

/** The first-run tour of the home screen, in order. Each step has its texts under the same key. */
export const HOME_TOUR_STEP_KEYS = [
  'goal',
  'quickRecord',
  'supplements',
  'hero',
  'quickActions',
  'water',
  'diet',
  'targets',
  'vitals',
  'record',
  'ravo',
] as const;
export type HomeTourStepKey = (typeof HOME_TOUR_STEP_KEYS)[number];

/** Overlays that hold the tour back while they cover the screen. */
export type TourBlocker =
  'splash' | 'welcome' | 'welcomeBack' | 'legal' | 'maintenance' | 'update' | 'clinicMsg' | 'clinicClaim';

/** Views outside the home screen that the tour points at. */
export type TourTargetKey = 'centerTab' | 'fab';

const seenKey = (userId: string) => `home_tour_seen_v3::${userId}` as const;

export function isHomeTourSeen(userId: string): boolean {
  try {
    return Boolean(kvStore.get(seenKey(userId)));
  } catch {
    // If the storage cannot be read, the tour would come back at every start. So it counts as seen.
    return true;
  }
}

export function markHomeTourSeen(userId: string, result: string): void {
  kv.set(seenKey(userId), `${result}@${new Date().toISOString()}`);
}

export function resetHomeTourSeen(userId: string): void {
  kv.remove(seenKey(userId));
}

// The splash covers the screen from the first moment, before any view can register it.
const blockers = new Set<TourBlocker>(['splash']);
let notifyUnblocked = () => emitAppEvent(APP_EVENT_TOUR_UNBLOCKED);

/** Replaces the app event that is sent when the last blocker has gone. */
export function bindTourUnblockedEmitter(notify: () => void): void {
  notifyUnblocked = notify;
}

export function setTourBlocker(key: TourBlocker, on: boolean): void {
  const wasBlocked = blockers.size > 0;
  if (on) blockers.add(key);
  else blockers.delete(key);
  if (!wasBlocked || blockers.size > 0) return;
  try {
    notifyUnblocked();
  } catch {
    // A failure in the tour must not reach the overlay that has just closed.
  }
}

export const isTourBlocked = (): boolean => blockers.size > 0;
export const activeTourBlockers = (): TourBlocker[] => [...blockers];
export const setSplashDone = (done: boolean): void => setTourBlocker('splash', !done);
export const isSplashDone = (): boolean => !blockers.has('splash');
export const setWelcomeShowing = (showing: boolean): void => setTourBlocker('welcome', showing);
export const isWelcomeShowing = (): boolean => blockers.has('welcome');

const targets = new Map<TourTargetKey, View>();

/** The returned function removes the view again, unless another view has replaced it. */
export function registerTourTarget(key: TourTargetKey, view: View | null): () => void {
  if (view) targets.set(key, view);
  else targets.delete(key);
  return () => {
    if (targets.get(key) === view) targets.delete(key);
  };
}

export const getRegisteredTourTarget = (key: TourTargetKey): View | null => targets.get(key) ?? null;

import type { RefObject } from 'react';
import type { ScrollView, View } from 'react-native';

import type { HomeTourStepKey } from '@/lib/home-tour/flags';

/**
 * The home screen defines the tour's steps; the tab layout draws them, above the tab bar. Neither imports the other,
 * and either may be mounted first.
 */
export interface HomeTourStep {
  key: HomeTourStepKey;
  title: string;
  body: string;
}

export interface HomeTourRequest {
  steps: HomeTourStep[];
  /** The view that a step points at. */
  getTarget: (key: HomeTourStepKey) => View | null;
  scrollRef: RefObject<ScrollView | null>;
  getScrollY: () => number;
  /** Called once: with "done" at the end of the tour, or with "abort" when the app goes to the background. */
  onClose: (reason: 'done' | 'abort') => void;
}

type Host = (request: HomeTourRequest | null) => void;

let host: Host | null = null;
let pending: HomeTourRequest | null = null;

export function setHomeTourHost(next: Host | null): void {
  host = next;
  if (!host || !pending) return;
  const request = pending;
  pending = null;
  host(request);
}

export function openHomeTour(request: HomeTourRequest): void {
  if (host) host(request);
  else pending = request;
}

/** Closes the tour at once, without calling `onClose`. */
export function closeHomeTourOverlay(): void {
  pending = null;
  host?.(null);
}

/** Values that a browser test can set for events that come from outside the app on a phone. Absent in normal use. */
export interface PageHooks {
  /**
   * The signed Google id token that the sign-in returns. Null means that the user cancelled the choice of an account.
   */
  googleIdToken?: string | null;
  /** The quick action that launched the app. */
  quickAction?: string;
  /** The app sets this to the quick actions that its icon would offer. */
  quickActions?: { id: string; title: string }[];
  /** The notification tap that launched the app. */
  launchTap?: { identifier: string; title?: string; body?: string; data: Record<string, unknown> };
  /** The push service's token of this device. */
  pushToken?: string;
}

declare global {
  interface Window {
    zuruvuzHooks?: PageHooks;
  }
}

export const pageHooks = (): PageHooks => (typeof window === 'undefined' ? {} : (window.zuruvuzHooks ?? {}));

/**
 * Listens to events from outside the app, such as a tap on a notification. A test sends one with
 * `dispatchEvent(new CustomEvent('zuruvuz:quick-action', { detail }))`.
 */
export function onPageEvent<T>(name: string, listener: (detail: T) => void): () => void {
  if (typeof window === 'undefined') return () => {};
  const own = (event: Event) => listener((event as CustomEvent<T>).detail);
  window.addEventListener(`zuruvuz:${name}`, own);
  return () => window.removeEventListener(`zuruvuz:${name}`, own);
}

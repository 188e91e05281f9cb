import { redirectSystemPath } from '@/lib/app-intents';

/**
 * What the app was started for. The app always starts on the tabs, and does its errand when a user has arrived
 * there: so home lies beneath the page that opens, and the errand outlasts a sign-in or the set-up.
 */
export type Errand = { page: string } | { quickAction: string };

let errand: Errand | null = null;

/** A newer errand takes the place of the one that waits. */
export function setErrand(next: Errand): void {
  errand = next;
}

export function takeErrand(): Errand | null {
  const taken = errand;
  errand = null;
  return taken;
}

/** "zuruvuz://article/1" and "article/1" name the page "/article/1". */
const pageOf = (address: string): string =>
  `/${address.replace(/^[a-z][\w+.-]*:\/\//i, '').replace(/^\/+/, '')}`;

/** The router asks where a link leads. While the app runs, it opens the page itself. */
export function routeOfSystemLink(link: { path: string; initial: boolean }): string {
  const route = redirectSystemPath(link);
  if (!link.initial) return route;
  const page = pageOf(route);
  if (page !== '/') setErrand({ page });
  return '/';
}

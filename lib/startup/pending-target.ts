import { redirectSystemPath } from '@/lib/app-intents';

/** What the app was opened for: the page of a link, or a quick action of its icon. */
export type Target = { page: string } | { quickAction: string };

let pending: Target | null = null;

/** The target waits until a user is in the app, also through a sign-in and the set-up. A newer one takes its place. */
export function setPendingTarget(target: Target): void {
  pending = target;
}

export function takePendingTarget(): Target | null {
  const target = pending;
  pending = null;
  return target;
}

/** Pages that need no user. */
const OPEN_TO_ALL = /^\/(login|onboarding|privacy-policy|dev)(?![\w-])/;

/** "zuruvuz://article/1" and "article/1" name the page "/article/1". */
const pageOf = (link: string): string => `/${link.replace(/^[a-z][\w+.-]*:\/\//i, '').replace(/^\/+/, '')}`;

/**
 * The router asks where a link leads. A link that starts the app leads to the tabs first, and its page opens on top
 * of them: so "back" leads home. In the running app the router opens the page at once.
 */
export function routeOfLink(link: { path: string; initial: boolean }): string {
  const route = redirectSystemPath(link);
  const page = pageOf(route);
  if (!link.initial || OPEN_TO_ALL.test(page)) return route;
  if (page !== '/') setPendingTarget({ page });
  return '/';
}

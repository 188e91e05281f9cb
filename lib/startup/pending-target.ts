import { redirectSystemPath } from '@/lib/app-intents';
import { isAuthScreen } from '@/lib/startup/auth-screens';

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

let launchScreen: string | undefined;

/**
 * The screen open to all with which a link has started the app. On a phone the router does not name it before it is
 * mounted.
 */
export const getLaunchScreen = (): string | undefined => launchScreen;

/** "zuruvuz://article/1" and "article/1" name the page "/article/1". */
const pageOf = (link: string): string => `/${link.replace(/^[a-z][\w+.-]*:\/\//i, '').replace(/^\/+/, '')}`;

let hasScreens = false;

/** There are none until the user's profile is known. */
export function setHasScreens(now: boolean): void {
  hasScreens = now;
}

/**
 * The router asks where a link leads. Without screens, as when it starts the app, it leads to the tabs first, and its
 * page opens on top of them: so "back" leads home. Else the router opens the page at once.
 */
export function routeOfLink(link: { path: string; initial: boolean }): string {
  const route = redirectSystemPath(link);
  if (hasScreens) return route;
  const page = pageOf(route);
  const [, screen] = page.split(/[/?#]/);
  launchScreen = isAuthScreen(screen) || screen === 'dev' ? screen : undefined;
  if (launchScreen) return route;
  if (page !== '/') setPendingTarget({ page });
  return '/';
}

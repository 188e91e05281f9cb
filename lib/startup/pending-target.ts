import { redirectSystemPath } from '@/lib/app-intents';
import { isAuthScreen } from '@/lib/startup/auth-screens';

/** What the app was opened for: the page of a link, or a quick action of its icon. */
export type Target = { page: string } | { quickAction: string };

let pending: Target | null = null;

/** Keeps the target until a user is in the app, even through a sign-in and the set-up. A newer target replaces it. */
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
 * The screen with which a link has started the app, if that screen needs no account. On a phone the router does not
 * name the screen before it is mounted.
 */
export const getLaunchScreen = (): string | undefined => launchScreen;

/** "zuruvuz://article/1" and "article/1" name the page "/article/1". */
const pageOf = (link: string): string => `/${link.replace(/^[a-z][\w+.-]*:\/\//i, '').replace(/^\/+/, '')}`;

let hasScreens = false;

/** Notes whether the router has screens. It has none until the user's profile is known. */
export function setHasScreens(now: boolean): void {
  hasScreens = now;
}

/**
 * The route that the router opens for a link. While there are no screens, as when a link starts the app, this is the
 * route of the tabs. The link's page opens on top of them later, so that "back" leads home. Only a screen that needs no
 * account opens at once.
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

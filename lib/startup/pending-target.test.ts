/*
 * Follows a link through `routeOfLink`, which either hands it to the router or stores its page for
 * `takePendingTarget` and sends the router to the tabs. The module's state outlasts a test, so it
 * is cleared before each one.
 */
import { beforeEach, expect, it } from 'vitest';

import { getLaunchScreen, routeOfLink, setHasScreens, takePendingTarget } from './pending-target';

beforeEach(() => {
  takePendingTarget();
  setHasScreens(false);
});

// The screen name is compared whole, so "login-help" is stored as an ordinary page while "login"
// opens at once. A link that comes down to "/" stores nothing.
it.each([
  ['zuruvuz:///', '/', null],
  ['zuruvuz://water', '/', '/water'],
  ['zuruvuz://article/1?from=mail', '/', '/article/1?from=mail'],
  ['/track', '/', '/track'],
  ['zuruvuz://la/water', '/', '/water'],
  ['zuruvuz://la/ravo', '/', null],
  ['zuruvuz://login', 'zuruvuz://login', null],
  ['zuruvuz://privacy-policy', 'zuruvuz://privacy-policy', null],
  ['zuruvuz://login-help', '/', '/login-help'],
])('%s starts the app on %s and then opens %s', (path, route, page) => {
  expect(routeOfLink({ path, initial: true })).toBe(route);
  expect(takePendingTarget()).toEqual(page && { page });
  // Taking the target also clears it, so a page cannot open twice.
  expect(takePendingTarget()).toBeNull();
});

it.each([
  ['zuruvuz://privacy-policy', 'privacy-policy'],
  ['zuruvuz://article/1', undefined],
])('%s starts the app with the screen %s before the user is known', (path, screen) => {
  routeOfLink({ path, initial: true });
  expect(getLaunchScreen()).toBe(screen);
});

// What decides is whether screens exist, not `initial`: the same link is stored before
// `setHasScreens(true)` and passed through after it.
it('leaves the links of the running app to the router, unless it has no screens yet', () => {
  expect(routeOfLink({ path: 'zuruvuz://article/1', initial: false })).toBe('/');
  expect(takePendingTarget()).toEqual({ page: '/article/1' });
  setHasScreens(true);
  expect(routeOfLink({ path: 'zuruvuz://article/1', initial: false })).toBe('zuruvuz://article/1');
  expect(takePendingTarget()).toBeNull();
});

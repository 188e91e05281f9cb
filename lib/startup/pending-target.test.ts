import { beforeEach, expect, it } from 'vitest';

import { routeOfLink, takePendingTarget } from './pending-target';

beforeEach(() => void takePendingTarget());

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
  expect(takePendingTarget()).toBeNull();
});

it('leaves the links of the running app to the router', () => {
  expect(routeOfLink({ path: 'zuruvuz://article/1', initial: false })).toBe('zuruvuz://article/1');
  expect(takePendingTarget()).toBeNull();
});

import type { Href, ImperativeRouter } from 'expo-router';

/**
 * Goes there and leaves nothing beneath: the back key must not find a place that a user has done with.
 * It is also the way to the tabs from a page above them, where `navigate` would lay a second set of tabs
 * over that page, and both would answer to what happens.
 */
export function resetTo(
  router: Pick<ImperativeRouter, 'canDismiss' | 'dismissAll' | 'replace'>,
  place: Href,
): void {
  if (router.canDismiss()) router.dismissAll();
  router.replace(place);
}

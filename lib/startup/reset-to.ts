import type { Href, ImperativeRouter } from 'expo-router';

/**
 * Opens a page with nothing beneath it, so that the back key cannot return to a page the user has finished with. Use it
 * also to go to the tabs from a page above them: `navigate` would put a second set of tabs on top, and both would react
 * to events.
 */
export function resetTo(
  router: Pick<ImperativeRouter, 'canDismiss' | 'dismissAll' | 'replace'>,
  place: Href,
): void {
  if (router.canDismiss()) router.dismissAll();
  router.replace(place);
}

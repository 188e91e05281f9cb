import type { ImperativeRouter } from 'expo-router';

export type TabRoute = '/(tabs)' | '/(tabs)/track' | '/(tabs)/center';

/**
 * Goes to a tab from wherever the user is. The pages over the tabs close first: `navigate` alone would
 * lay a second set of tabs over them, and both would answer to what happens.
 */
export function showTab(
  router: Pick<ImperativeRouter, 'canDismiss' | 'dismissAll' | 'navigate'>,
  tab: TabRoute = '/(tabs)',
): void {
  if (router.canDismiss()) router.dismissAll();
  router.navigate(tab);
}

import type { View } from 'react-native';

export const focused = (): unknown => document.activeElement;

/**
 * Whether the user has moved the focus away from `since`. A parent of the view does not count as another place: a
 * dialog gets the focus when it opens, and the page gets it when the focused control disappears.
 */
const isElsewhere = (view: HTMLElement, since: unknown) => {
  const now = document.activeElement;
  return now !== since && now !== null && !now.contains(view);
};

export function moveFocus(view: View | null, since?: unknown): void {
  if (!(view instanceof HTMLElement) || (since !== undefined && isElsewhere(view, since))) return;
  // Elements such as texts can take the focus only with an explicit `tabindex`.
  if (view.tabIndex < 0) view.tabIndex = -1;
  view.focus({ preventScroll: true });
}

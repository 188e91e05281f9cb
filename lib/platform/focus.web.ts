import type { View } from 'react-native';

export const focused = (): unknown => document.activeElement;

/** A dialog around the view takes the focus when it opens, and the page has it when a control is gone. */
const isElsewhere = (view: HTMLElement, since: unknown) => {
  const now = document.activeElement;
  return now !== since && now !== null && !now.contains(view);
};

export function moveFocus(view: View | null, since?: unknown): void {
  if (!(view instanceof HTMLElement) || (since !== undefined && isElsewhere(view, since))) return;
  // Texts take the focus only when they are told to.
  if (view.tabIndex < 0) view.tabIndex = -1;
  view.focus({ preventScroll: true });
}

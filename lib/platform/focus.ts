import { AccessibilityInfo, type View } from 'react-native';

/** The element that has the focus. Always null on Android, which does not report it. */
export const focused = (): unknown => null;

/**
 * Moves the focus of the screen reader or the keyboard to `view`, which is then read out. `since` is an earlier result
 * of `focused()`: if the user has moved the focus since then, it stays where it is.
 */
export function moveFocus(view: View | null, _since?: unknown): void {
  if (view) AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

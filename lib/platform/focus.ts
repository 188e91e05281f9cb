import { AccessibilityInfo, type View } from 'react-native';

/** What has the focus. Android does not tell. */
export const focused = (): unknown => null;

/**
 * Brings a screen reader or the keyboard to this control or text, which is then read out. With `since`, the focus stays
 * where the user has moved it since `focused()` gave that.
 */
export function moveFocus(view: View | null, _since?: unknown): void {
  if (view) AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

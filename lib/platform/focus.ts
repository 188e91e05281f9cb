import { AccessibilityInfo, type View } from 'react-native';

/** Brings a screen reader or the keyboard to this control or text, which is then read out. */
export function moveFocus(view: View | null): void {
  if (view) AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

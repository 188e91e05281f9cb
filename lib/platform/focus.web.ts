import type { View } from 'react-native';

export function moveFocus(view: View | null): void {
  if (!(view instanceof HTMLElement)) return;
  // Texts take the focus only when they are told to.
  if (view.tabIndex < 0) view.tabIndex = -1;
  view.focus({ preventScroll: true });
}

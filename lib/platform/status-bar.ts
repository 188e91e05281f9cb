import { StatusBar } from 'react-native';

/**
 * Shows the clock and the battery in white until the returned function is called. Call this before a window opens,
 * because the window keeps the colour that they have at that moment.
 */
export function lightStatusBar(): () => void {
  // The stack entry takes effect only a moment later, so the style is also set at once.
  StatusBar.setBarStyle('light-content');
  const entry = StatusBar.pushStackEntry({ barStyle: 'light-content' });
  return () => StatusBar.popStackEntry(entry);
}

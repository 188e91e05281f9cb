import { StatusBar } from 'react-native';

/**
 * Has clock and battery drawn in white until the returned function is called. A window takes over their colour when it
 * opens and keeps it, so this comes first.
 */
export function lightStatusBar(): () => void {
  // The entry alone would count a moment later.
  StatusBar.setBarStyle('light-content');
  const entry = StatusBar.pushStackEntry({ barStyle: 'light-content' });
  return () => StatusBar.popStackEntry(entry);
}

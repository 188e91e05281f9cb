import { useSegments } from 'expo-router';

/** True on the tab screens themselves, not on a screen that lies over them. */
export function useOnTabs(): boolean {
  const [screen] = useSegments() as string[];
  return screen === '(tabs)';
}

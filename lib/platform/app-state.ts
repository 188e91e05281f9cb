import { AppState } from 'react-native';

/** "active" while the app is in the foreground; everything else counts as away. */
export type AppPhase = 'active' | 'background';

const phase = (state: string): AppPhase => (state === 'active' ? 'active' : 'background');

export const getAppPhase = (): AppPhase => phase(AppState.currentState ?? 'active');

/** Calls back on every change. In the browser the app is active while its tab is visible. */
export function onAppPhase(listener: (phase: AppPhase) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => listener(phase(state)));
  return () => subscription?.remove();
}

/** Calls back on each return to the foreground. */
export function onForeground(listener: () => void): () => void {
  return onAppPhase((now) => {
    if (now === 'active') listener();
  });
}

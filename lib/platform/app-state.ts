import { AppState } from 'react-native';

/** "active" while the app is in the foreground. All other states of the system count as "background". */
export type AppPhase = 'active' | 'background';

const phaseOf = (state: string): AppPhase => (state === 'active' ? 'active' : 'background');

export const getAppPhase = (): AppPhase => phaseOf(AppState.currentState ?? 'active');

/** Calls the listener on every change. In the browser the app is active while its tab is visible. */
export function onAppPhase(listener: (phase: AppPhase) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => listener(phaseOf(state)));
  return () => subscription?.remove();
}

/** Calls the listener on each return to the foreground. */
export function onForeground(listener: () => void): () => void {
  return onAppPhase((phase) => {
    if (phase === 'active') listener();
  });
}

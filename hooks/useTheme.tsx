import { createContext, type ReactNode, useContext, useSyncExternalStore } from 'react';
import { useColorScheme as useDeviceColorScheme } from 'react-native';

import { Colors, type Palette } from '@/constants/theme';
import { kv } from '@/lib/kv';
import { onPreference, savePreference } from '@/lib/profile/preferences';

export type ThemeMode = 'light' | 'dark' | 'system';

const KEY = 'theme_mode';

/** The choice on this phone; anything unknown follows the device. */
export function getStoredThemeMode(): ThemeMode {
  const stored = kv.get(KEY);
  return stored === 'light' || stored === 'dark' ? stored : 'system';
}

const setMode = (mode: ThemeMode): void => void savePreference(KEY, mode);

interface ThemeChoice {
  mode: ThemeMode;
  setMode: (mode: ThemeMode) => void;
}

const ThemeContext = createContext<ThemeChoice>({ mode: 'system', setMode });

/** Asked for once: each text of the app takes its colour from here. */
const DeviceScheme = createContext<'light' | 'dark' | undefined>(undefined);

export function AppThemeProvider({ children }: { children: ReactNode }) {
  const device = useDeviceColorScheme();
  const mode = useSyncExternalStore(onPreference, getStoredThemeMode, getStoredThemeMode);
  return (
    <DeviceScheme value={device === 'dark' || device === 'light' ? device : undefined}>
      <ThemeContext value={{ mode, setMode }}>{children}</ThemeContext>
    </DeviceScheme>
  );
}

export const useThemeMode = (): ThemeChoice => useContext(ThemeContext);

/** For pages that are dark in either theme, such as the camera. */
export const AlwaysDark = ({ children }: { children: ReactNode }) => <Always mode="dark">{children}</Always>;

/** For pages on a light ground of their own. */
export const AlwaysLight = ({ children }: { children: ReactNode }) => (
  <Always mode="light">{children}</Always>
);

function Always({ mode, children }: { mode: ThemeMode; children: ReactNode }) {
  const { setMode } = useThemeMode();
  return <ThemeContext value={{ mode, setMode }}>{children}</ThemeContext>;
}

/** The scheme in force. A device that reports none gives nothing: screens then take the light palette. */
export function useColorScheme(): 'light' | 'dark' | undefined {
  const { mode } = useThemeMode();
  const device = useContext(DeviceScheme);
  return mode === 'system' ? device : mode;
}

/** The palette of the scheme in force. */
export function useColors(): Palette {
  return Colors[useColorScheme() ?? 'light'];
}

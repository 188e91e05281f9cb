import { createContext, type ReactNode, useContext, useSyncExternalStore } from 'react';
import { useColorScheme as useDeviceColorScheme } from 'react-native';

import { Colors, type Palette } from '@/constants/theme';
import { kv } from '@/lib/kv';
import { onPreference, savePreference } from '@/lib/profile/preferences';

export type ThemeMode = 'light' | 'dark' | 'system';

const KEY = 'theme_mode';

/** The mode stored on this phone. Unknown values count as "system". */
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

/** The device's scheme. It is read once for the whole app, because every text needs it for its colour. */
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

/** Forces the dark theme, for pages that are always dark, such as the camera. */
export const AlwaysDark = ({ children }: { children: ReactNode }) => <Always mode="dark">{children}</Always>;

/** Forces the light theme, for pages with a light background of their own. */
export const AlwaysLight = ({ children }: { children: ReactNode }) => (
  <Always mode="light">{children}</Always>
);

function Always({ mode, children }: { mode: ThemeMode; children: ReactNode }) {
  const { setMode } = useThemeMode();
  return <ThemeContext value={{ mode, setMode }}>{children}</ThemeContext>;
}

/** The current colour scheme. Undefined when the device reports none; views then use the light palette. */
export function useColorScheme(): 'light' | 'dark' | undefined {
  const { mode } = useThemeMode();
  const device = useContext(DeviceScheme);
  return mode === 'system' ? device : mode;
}

/** The palette of the current colour scheme. */
export function useColors(): Palette {
  return Colors[useColorScheme() ?? 'light'];
}

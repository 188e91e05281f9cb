// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { useEffect } from 'react';
import { beforeEach, expect, it } from 'vitest';

import { AppThemeProvider, getStoredThemeMode, useColorScheme, useThemeMode } from '@/hooks/useTheme';
import { kv } from '@/lib/kv';
import { clearLocalPrefs } from '@/lib/user-prefs';

// The stored mode outlives a test and would otherwise be the next one's starting point.
beforeEach(() => kv.remove('theme_mode'));

it('reads an unknown choice as the device’s', () => {
  kv.set('theme_mode', 'blue');
  expect(getStoredThemeMode()).toBe('system');
});

it('sees a choice that comes from the server while the app is drawn for the first time', () => {
  const { result } = renderHook(
    () => {
      // Effects of a child run before those of its parents, so this write comes before the
      // provider has subscribed to changes. The new mode is still seen because
      // `useSyncExternalStore` compares the stored value again once it subscribes.
      useEffect(() => void kv.set('theme_mode', 'dark'), []);
      return useThemeMode().mode;
    },
    { wrapper: AppThemeProvider },
  );
  expect(result.current).toBe('dark');
});

it('starts from the stored choice, changes at once and keeps it', () => {
  kv.set('theme_mode', 'light');
  const { result } = renderHook(() => ({ scheme: useColorScheme(), ...useThemeMode() }), {
    wrapper: AppThemeProvider,
  });
  expect(result.current.scheme).toBe('light');
  const { setMode } = result.current;
  act(() => setMode('dark'));
  expect(result.current.scheme).toBe('dark');
  // `setMode` is defined once outside the components, so a change of mode does not replace it.
  expect(result.current.setMode).toBe(setMode);
  expect(kv.get('theme_mode')).toBe('dark');
  // The next user of this phone starts with the default.
  act(clearLocalPrefs);
  // The hook is still mounted, so "system" appears only if clearing the preferences also notifies
  // the provider's subscription.
  expect(result.current.mode).toBe('system');
});

/*
 * Builds the root of the app: fonts first, then theme and text scale, then the providers, the
 * gates and the screens inside them. Importing the module already sets up the keys, the browser's
 * back button and the hold on the system's splash. `App` lays one of two covers over the tree,
 * chosen by how the app was launched, while the screens mount beneath it. When the cover reports
 * its end, the state becomes null, and the rest of the app learns of it through a flag and an
 * event.
 */
import { DarkTheme, DefaultTheme, ThemeProvider } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useState, type ComponentType, type ReactNode } from 'react';

import { QuickLaunchOverlay } from '@/components/startup/QuickLaunchOverlay';
import { ScreenStack } from '@/components/startup/ScreenStack';
import { StillSplash } from '@/components/startup/StillSplash';
import { useAppFonts } from '@/components/startup/fonts';
import { gates, managers, providers } from '@/components/startup/mounted';
import { lazyView } from '@/components/ui/lazyView';
import { TextScaleProvider } from '@/hooks/useTextScale';
import { AppThemeProvider, useColors, useColorScheme } from '@/hooks/useTheme';
import { setSplashDone } from '@/lib/home-tour/flags';
import { enableBrowserBack } from '@/lib/platform/browser-back';
import { enableControlKeys } from '@/lib/platform/control-keys';
import { GestureRoot } from '@/lib/platform/gesture-root';
import { getLaunchQuickAction } from '@/lib/platform/quick-actions';
import { holdSplash } from '@/lib/platform/splash';
import { APP_EVENT_SPLASH_DONE, emitAppEvent } from '@/lib/tab-events';

// These run at import, before the first render. The splash in particular has to be held before
// there is anything to draw.
enableControlKeys();
enableBrowserBack();
holdSplash();

// Imported later, so that the first screen does not wait for the animation library.
const AnimatedSplash = lazyView(
  async () => (await import('@/components/startup/AnimatedSplash')).AnimatedSplash,
  StillSplash,
);
const Overlays = lazyView(async () => (await import('@/components/startup/overlays')).Overlays);
const GlobalOverlays = lazyView(async () => (await import('@/components/startup/overlays')).GlobalOverlays);

export function RootLayout() {
  const fontsReady = useAppFonts();
  // No text is rendered in a wrong font: until the fonts have loaded or failed, the tree stays
  // empty.
  if (!fontsReady) return null;
  return (
    <AppThemeProvider>
      <TextScaleProvider>
        <App />
      </TextScaleProvider>
    </AppThemeProvider>
  );
}

/**
 * Separate from `RootLayout` so that it mounts, and its cover starts, only once the fonts are
 * settled.
 */
function App() {
  /** The overlay that covers the app while it starts. */
  const [cover, setCover] = useState<'splash' | 'quickLaunch' | null>(() =>
    getLaunchQuickAction() === null ? 'splash' : 'quickLaunch',
  );
  const uncover = () => setCover(null);

  useEffect(() => {
    // The flag is set before the event goes out, so a listener that reads it finds it true. On the
    // first run `cover` is not null, which sets the flag to false and emits nothing.
    setSplashDone(cover === null);
    if (cover === null) emitAppEvent(APP_EVENT_SPLASH_DONE);
  }, [cover]);

  return (
    <GestureRoot style={{ flex: 1 }}>
      <Nest wrappers={providers}>
        <NavigatorTheme>
          <Nest wrappers={gates}>
            {managers.map((Manager, order) => (
              <Manager key={order} />
            ))}
            <ScreenStack />
            <Overlays />
          </Nest>
          <StatusBar style="auto" />
          <GlobalOverlays />
        </NavigatorTheme>
        {cover === 'splash' && <AnimatedSplash onFinish={uncover} />}
        {cover === 'quickLaunch' && <QuickLaunchOverlay onReady={uncover} />}
      </Nest>
    </GestureRoot>
  );
}

/** Renders the children inside the wrappers. The first wrapper is the outermost. */
function Nest({
  wrappers,
  children,
}: {
  wrappers: ComponentType<{ children: ReactNode }>[];
  children: ReactNode;
}) {
  // Goes from the last wrapper to the first: for [A, B] it wraps the children in B and the result
  // in A. An empty list gives just the children.
  return wrappers.reduceRight((inside, Wrapper) => <Wrapper>{inside}</Wrapper>, <>{children}</>);
}

function NavigatorTheme({ children }: { children: ReactNode }) {
  const { background, card, text, border, tint } = useColors();
  const base = useColorScheme() === 'dark' ? DarkTheme : DefaultTheme;
  // The base theme supplies whatever is not replaced here. The navigator's `primary` takes the
  // app's `tint`.
  const colors = { ...base.colors, background, card, text, border, primary: tint };
  return <ThemeProvider value={{ ...base, colors }}>{children}</ThemeProvider>;
}

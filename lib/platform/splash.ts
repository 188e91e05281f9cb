import * as SplashScreen from 'expo-splash-screen';

/** Keeps the system's splash screen up until `hideSplash`. Call it before the first view draws. */
export function holdSplash(): void {
  SplashScreen.preventAutoHideAsync().catch(() => {});
}

export function hideSplash(): void {
  SplashScreen.hideAsync().catch(() => {});
}

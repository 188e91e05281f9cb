import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, useColorScheme, View } from 'react-native';

import { BrandGradient } from '@/components/ui/BrandGradient';
import { Colors, type Palette } from '@/constants/theme';

/** The colours of the device's theme, not the app's, since the system's splash has them, too. */
export const useSplashColors = (): Palette => Colors[useColorScheme() === 'dark' ? 'dark' : 'light'];

/** Duration of the animated splash. */
const SHOWN_MS = 3_100;

/** The first frame of the animated splash, shown until that one is loaded. */
export function StillSplash({ onFinish }: { onFinish: () => void }) {
  const { gradientStart, gradientEnd } = useSplashColors();
  const finish = useEffectEvent(onFinish);
  useEffect(() => {
    // In a browser that is offline, the animated splash never loads.
    const timer = setTimeout(finish, SHOWN_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View testID="splash" style={[StyleSheet.absoluteFill, { zIndex: 999 }]}>
      <BrandGradient diagonal colors={[gradientStart, gradientEnd]} style={{ flex: 1 }} />
    </View>
  );
}

import { useIsFocused, useRouter } from 'expo-router';
import { useEffect, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { ForkKnifeIcon } from '@/components/home/ForkKnifeIcon';
import { RavoFabContent } from '@/components/ravo/RavoFabContent';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { BRAND, fade } from '@/constants/theme';
import { useCenterTabMode } from '@/hooks/useCenterTabMode';
import { useAppActive } from '@/hooks/useLive';
import { useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';
import { registerTourTarget } from '@/lib/home-tour/flags';
import { haptic } from '@/lib/platform/haptics';
import { APP_EVENT_OPEN_CAMERA, emitAppEvent } from '@/lib/tab-events';

/**
 * The page shines through the button, but not through its words. On a light page these shades then look like
 * the brand's own, and the words can be read; a dark page needs no help.
 */
const SHINE = 0.78;
const ON_LIGHT = ['#243dc8', '#4f1888'] as const;

/** The floating button of a tab. It opens the camera or Ravo, whichever the centre tab does not. */
export function ComplementFAB() {
  const t = useTexts();
  const router = useRouter();
  const logsMeal = useCenterTabMode() === 'ravo';
  const dark = useColorScheme() === 'dark';
  const focused = useIsFocused();
  const inFront = useAppActive() && focused;

  // Each tab has such a button: the tour points at the one that is in view.
  const place = useRef<View>(null);
  useEffect(() => {
    if (focused) return registerTourTarget('fab', place.current);
  }, [focused]);

  const press = () => {
    haptic('light');
    if (logsMeal) emitAppEvent(APP_EVENT_OPEN_CAMERA);
    else router.navigate('/ravo');
  };

  return (
    <View ref={place} collapsable={false} style={styles.place}>
      <Pressable
        role="button"
        hitSlop={4}
        onPress={press}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <BrandGradient diagonal colors={dark ? BRAND : ON_LIGHT} style={styles.back} />
        {logsMeal ? (
          <ForkKnifeIcon />
        ) : (
          <RavoFabContent waveWidth={26} waveHeight={20} timeFontSize={13} inFront={inFront} />
        )}
        <AppText tone="onAccent" size="small" weight="semiBold" style={styles.label}>
          {logsMeal ? t.fabLogMeal : 'Ravo'}
        </AppText>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', right: 16, bottom: 20 },
  button: {
    height: 40,
    borderRadius: 20,
    paddingHorizontal: 14,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    boxShadow: `0 3px 8px ${fade(BRAND[0], 0.35)}`,
  },
  pressed: { opacity: 0.75 },
  // In the browser it would cover the waves of Ravo, which are a plain drawing.
  back: { ...StyleSheet.absoluteFill, zIndex: -1, borderRadius: 20, opacity: SHINE },
  label: { letterSpacing: 0.2 },
});

import { useRouter } from 'expo-router';
import { useEffect, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { RavoFabContent } from '@/components/ravo/RavoFabContent';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { ForkKnifeIcon } from '@/components/ui/ForkKnifeIcon';
import { BRAND, fade } from '@/constants/theme';
import { useCenterTabMode } from '@/hooks/useCenterTabMode';
import { useFocused } from '@/hooks/useFocused';
import { useAppActive } from '@/hooks/useLive';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { registerTourTarget } from '@/lib/home-tour/flags';
import { haptic } from '@/lib/platform/haptics';
import { APP_EVENT_OPEN_CAMERA, emitAppEvent } from '@/lib/tab-events';

/** The floating button of a tab. It opens the camera or Ravo, whichever the centre tab does not. */
export function ComplementFAB() {
  const t = useTexts();
  const router = useRouter();
  const logsMeal = useCenterTabMode() === 'ravo';
  const { accentFill } = useColors();
  const focused = useFocused();
  const inFront = useAppActive() && focused;

  // Several tabs have this button. The tour points at the one that is in view.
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
        {/* The background is opaque, or the page's text would show through the button. */}
        <BrandGradient diagonal colors={[accentFill, BRAND[1]]} style={styles.back} />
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
  // Without the `zIndex`, this would cover Ravo's waves in the browser, where an SVG is not positioned.
  back: { ...StyleSheet.absoluteFill, zIndex: -1, borderRadius: 20 },
  label: { letterSpacing: 0.2 },
});

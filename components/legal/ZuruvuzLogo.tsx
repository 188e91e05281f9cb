/*
 * Draws an animated wave mark in a tinted tile beside the product name and its tagline. The sweep
 * drives the mark alone, while the fade is applied to the whole row, so tile, mark and words
 * appear together.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { AppText } from '@/components/ui/AppText';
import { TwoWaveMark, useWaveSweep } from '@/components/ui/TwoWaveMark';
import { useFadeIn } from '@/components/ui/useFadeIn';
import { fade, Radius, Space } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

/** The product's logo and name in white, for coloured surfaces. */
export function ZuruvuzLogo() {
  // The tile is the same colour as the words at 0.18 opacity, so it lets the coloured surface
  // behind it show through.
  const { onAccent } = useColors();
  const sweep = useWaveSweep();
  const fadeIn = useFadeIn(600);
  return (
    <Animated.View style={[styles.row, fadeIn]}>
      <View style={[styles.tile, { backgroundColor: fade(onAccent, 0.18) }]}>
        <TwoWaveMark width={28} height={28} bold dashOffsets={sweep} />
      </View>
      <View>
        <AppText tone="onAccent" weight="bold" style={styles.name}>
          Zuruvuz
        </AppText>
        <AppText tone="onAccent" style={styles.tagline}>
          AI NUTRITION AGENT
        </AppText>
      </View>
    </Animated.View>
  );
}

/**
 * The 28-point mark is centred in the 48-point tile, which leaves 10 points on each side.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Space.m },
  tile: {
    width: 48,
    height: 48,
    borderRadius: Radius.control,
    alignItems: 'center',
    justifyContent: 'center',
  },
  name: { fontSize: 24, lineHeight: 30 },
  tagline: { fontSize: 10, letterSpacing: 2, opacity: 0.6 },
});

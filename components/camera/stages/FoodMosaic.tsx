/*
 * Fills the background with twelve half-width square tiles of one plate image. Their keyframes are
 * computed once when the module loads, and a shade lies over them all.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';

import { Shade } from '@/components/camera/stages/Shade';

const PLATES = [require('@/assets/images/food-bg-1.png'), require('@/assets/images/food-bg-2.png')];

const RISE_MS = 600;
const FALL_MS = 900;

/** The animations of the plates. Each one lights up and fades at a different time. */
const TILES = Array.from({ length: 12 }, (_, tile) => {
  // Tile 10 waits 2600 % 2400 = 200 ms and its cycle is 200 + 600 + 900 + 700 + 500 = 2900 ms.
  // Tile 0 waits 0 ms, so its second key is again 0%, which is harmless because both hold the same
  // opacity.
  const wait = (tile * 260) % 2400;
  const cycle = wait + RISE_MS + FALL_MS + 700 + ((tile * 110) % 600);
  const at = (ms: number) => `${(100 * ms) / cycle}%` as const;
  return {
    animationName: {
      '0%': { opacity: 0.1 },
      [at(wait)]: { opacity: 0.1 },
      [at(wait + RISE_MS)]: { opacity: 0.55 },
      [at(wait + RISE_MS + FALL_MS)]: { opacity: 0.1 },
      '100%': { opacity: 0.1 },
    },
    animationDuration: cycle,
    animationIterationCount: 'infinite',
  } as const;
});

/** The background until the food has a picture: blurred plates that glow in turn. */
export function FoodMosaic() {
  // With reduced motion the tiles keep the fixed opacity of 0.25 from their style.
  const still = useReducedMotion();
  // Kept in state, so a new render does not swap the plate.
  const [plate] = useState(() => PLATES[Math.random() < 0.5 ? 0 : 1]);
  return (
    <View aria-hidden style={styles.mosaic}>
      {TILES.map((glow, tile) => (
        <Animated.View key={tile} style={[styles.tile, !still && glow]}>
          <Image source={plate} resizeMode="cover" style={styles.plate} />
        </Animated.View>
      ))}
      <Shade edge={0.6} middle={0.1} />
    </View>
  );
}

const styles = StyleSheet.create({
  mosaic: { ...StyleSheet.absoluteFill, flexDirection: 'row', flexWrap: 'wrap', overflow: 'hidden' },
  tile: { width: '50%', aspectRatio: 1, opacity: 0.25 },
  plate: { width: '100%', height: '100%' },
});

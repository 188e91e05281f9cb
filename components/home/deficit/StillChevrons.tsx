/*
 * Draws three motionless chevrons and holds the styles and resting opacity that the animated ones
 * share, so that replacing them moves nothing.
 */
import { StyleSheet, View } from 'react-native';

import type { ChevronsProps } from '@/components/home/deficit/moving';

export const CHEVRON_REST = 0.15;

/** Shown until the animated chevrons are loaded. */
export const StillChevrons = ({ color }: ChevronsProps) => (
  <View style={chevron.column}>
    {[0, 1, 2].map((place) => (
      <View key={place} style={[chevron.corner, { borderColor: color, opacity: CHEVRON_REST }]} />
    ))}
  </View>
);

/**
 * A square with only its right and bottom borders, turned by 45 degrees, points down. Three of
 * them take 3 * (11 - 2) = 27 of the height of 30.
 */
export const chevron = StyleSheet.create({
  column: { alignItems: 'center', height: 30 },
  corner: {
    width: 11,
    height: 11,
    marginBottom: -2,
    borderRightWidth: 2.5,
    borderBottomWidth: 2.5,
    transform: [{ rotate: '45deg' }],
  },
});

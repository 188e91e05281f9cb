import { StyleSheet, View } from 'react-native';

import { fade, Radius, Space } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

export const TILE_HEIGHT = 112;

/** Keeps the place of the tiles, so that the cards below do not jump. */
export function LoadingTiles() {
  const { placeholder } = useColors();
  const tile = {
    height: TILE_HEIGHT,
    borderRadius: Radius.control,
    backgroundColor: fade(placeholder, 0.15),
  };
  return (
    <View testID="loading" style={styles.row}>
      <View style={[tile, { width: TILE_HEIGHT }]} />
      <View style={[tile, { width: 72 }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10, paddingHorizontal: Space.l, paddingBottom: Space.l },
});

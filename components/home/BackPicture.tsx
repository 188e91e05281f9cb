/*
 * Draws a decorative picture that ignores touches and is stronger while the card is collapsed.
 */
import { Image, type ImageSourcePropType, StyleSheet } from 'react-native';

/** Lies behind the whole card. */
export function BackPicture({ picture, collapsed }: { picture: ImageSourcePropType; collapsed: boolean }) {
  return (
    <Image
      source={picture}
      aria-hidden
      resizeMode="cover"
      style={[styles.picture, { opacity: collapsed ? 0.35 : 0.2 }]}
    />
  );
}

/**
 * The fixed height keeps the picture's scale when the card folds.
 */
const styles = StyleSheet.create({
  picture: { position: 'absolute', top: 0, left: 0, width: '100%', height: 640, pointerEvents: 'none' },
});

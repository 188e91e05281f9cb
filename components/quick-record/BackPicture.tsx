/*
 * Draws a decorative background picture, 640 high and as wide as its container. It takes no room
 * in the layout, lets touches through, and is fainter while the card is open.
 */
import { Image, StyleSheet } from 'react-native';

const PICTURE = require('@/assets/images/quick-log-bg.png');

/** Lies behind the whole card. */
export function BackPicture({ collapsed }: { collapsed: boolean }) {
  return (
    <Image
      source={PICTURE}
      aria-hidden
      resizeMode="cover"
      style={[styles.picture, { opacity: collapsed ? 0.35 : 0.2 }]}
    />
  );
}

const styles = StyleSheet.create({
  picture: { position: 'absolute', top: 0, left: 0, width: '100%', height: 640, pointerEvents: 'none' },
});

import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';

/** A picture behind the whole card. */
export function BackPicture({ picture, collapsed }: { picture: ImageSourcePropType; collapsed: boolean }) {
  return (
    // The picture is higher than most cards. If only the card clipped it, browsers could still scroll the card.
    <View aria-hidden style={styles.frame}>
      <Image
        source={picture}
        resizeMode="cover"
        style={[styles.picture, { opacity: collapsed ? 0.35 : 0.2 }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  picture: { width: '100%', height: 640 },
});

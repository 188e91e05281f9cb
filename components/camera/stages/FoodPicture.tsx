import { Image, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { Shade } from '@/components/camera/stages/Shade';

const fadeIn = {
  animationName: { from: { opacity: 0 }, to: { opacity: 1 } },
  animationDuration: 350,
} as const;

/** A picture of the identified food, as the background of a stage. */
export function FoodPicture({ uri }: { uri: string }) {
  return (
    <View aria-hidden style={StyleSheet.absoluteFill}>
      {/* The key remounts the view, so that a new picture also fades in. */}
      <Animated.View key={uri} style={[StyleSheet.absoluteFill, fadeIn]}>
        <Image source={{ uri }} resizeMode="cover" style={StyleSheet.absoluteFill} />
      </Animated.View>
      <Shade edge={0.72} middle={0.18} />
      <View style={styles.veil} />
    </View>
  );
}

const styles = StyleSheet.create({
  veil: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.5)' },
});

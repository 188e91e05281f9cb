import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { AppText } from '@/components/ui/AppText';
import { TwoWaveMark, useWaveSweep } from '@/components/ui/TwoWaveMark';
import { useFadeIn } from '@/components/ui/useFadeIn';
import { AppFonts } from '@/constants/theme';

/** The product's mark and name, for coloured grounds. */
export function ZuruvuzLogo() {
  const sweep = useWaveSweep();
  const fadeIn = useFadeIn(600);
  return (
    <Animated.View style={[styles.row, fadeIn]}>
      <View style={styles.tile}>
        <TwoWaveMark width={28} height={28} bold dashOffsets={sweep} />
      </View>
      <View>
        <AppText style={styles.name}>Zuruvuz</AppText>
        <AppText style={styles.tagline}>AI NUTRITION AGENT</AppText>
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  tile: {
    width: 48,
    height: 48,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255,255,255,0.18)',
  },
  name: { fontSize: 24, lineHeight: 30, fontFamily: AppFonts.bold, color: '#ffffff' },
  tagline: { fontSize: 10, letterSpacing: 2, color: 'rgba(255,255,255,0.6)' },
});

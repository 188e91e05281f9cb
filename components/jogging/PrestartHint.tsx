/*
 * Shows a heading and three short lines of advice in a translucent box. The parent decides when it
 * is visible by mounting it, and each mount fades it in over 600 ms.
 */
import { StyleSheet } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';

import { texts } from '@/components/jogging/texts';
import { AppText } from '@/components/ui/AppText';
import { Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

/** Advice on where to put the phone, shown during the countdown. */
export function PrestartHint() {
  // The three lines double as React keys, so their wording must differ in each language.
  const t = useTexts(texts);
  return (
    <Animated.View entering={FadeIn.duration(600)} style={styles.box}>
      <AppText weight="bold">{t.placement}</AppText>
      {[t.inHand, t.inPocket, t.withWatch].map((line) => (
        <AppText key={line} size="small">
          {line}
        </AppText>
      ))}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  box: {
    gap: 2,
    paddingHorizontal: Space.l,
    paddingVertical: Space.m,
    borderRadius: Radius.card,
    backgroundColor: 'rgba(255,255,255,0.55)',
  },
});

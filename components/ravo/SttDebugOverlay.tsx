/*
 * Shows one line of debug text on a floating card that can be closed and dragged. The text comes
 * from the parent. The card itself keeps two things: the line at which it was closed, and the
 * offset that drags have added up. Both outlive the hidden state, because the component stays
 * mounted while it returns null, so a reopened card appears where it was last left.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { RavoColors } from '@/components/ravo/look';
import { texts } from '@/components/ravo/texts';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { fade, Fonts, Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

/** A shorter movement, in points, counts as a tap. */
const DRAG_FROM = 4;

/** For developers: what the recogniser hears, on a card that can be dragged aside. */
export function SttDebugOverlay({ line }: { line: string | null }) {
  const t = useTexts(texts);
  const { top } = useSafeAreaInsets();
  /** The line at which the card was closed. The next line opens it again. */
  const [dismissed, setDismissed] = useState<string | null>(null);
  // Shared values let the drag move the card on the UI thread, without rendering React again for
  // each movement.
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const place = useAnimatedStyle(() => ({ transform: [{ translateX: x.get() }, { translateY: y.get() }] }));
  // Nothing is drawn for null, an empty string or the line that was closed. Closed at "a", the
  // card stays away while the line is "a" and returns with "b". The hooks all stand above this
  // return, since React needs them to run in the same order in every render.
  if (!line || line === dismissed) return null;

  // The minimum distance leaves small finger movements to the close button, which lies inside the
  // dragged area.
  const drag = Gesture.Pan()
    .minDistance(DRAG_FROM)
    .onChange(({ changeX, changeY }) => {
      'worklet';
      // `changeX` is the movement since the previous event, not since the start of the drag. Steps
      // of 3 and 5 therefore add up to 8, and a second drag goes on from there.
      x.set(x.get() + changeX);
      y.set(y.get() + changeY);
    });
  return (
    <GestureDetector gesture={drag}>
      <Animated.View style={[styles.card, { top: top + 46 }, place]}>
        <View style={styles.header}>
          <View style={styles.dot} />
          <AppText weight="xBold" style={styles.title}>
            STT DEBUG
          </AppText>
          <View style={styles.gap} />
          <Icon name="arrows" size={12} color={RavoColors.accent} />
          <IconButton
            icon="times-circle"
            size={16}
            color={RavoColors.accent}
            label={t.close}
            onPress={() => setDismissed(line)}
          />
        </View>
        <AppText style={styles.line}>{line}</AppText>
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    left: 10,
    right: 10,
    zIndex: 9999,
    elevation: 10,
    gap: Space.s,
    padding: 10,
    borderWidth: 1,
    borderRadius: Radius.control,
    borderColor: fade(RavoColors.accent, 0.5),
    backgroundColor: 'rgba(10,10,26,0.88)',
    boxShadow: `0 0 14px ${fade(RavoColors.accent, 0.35)}`,
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: Space.s },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: RavoColors.accent },
  title: { fontSize: 10, lineHeight: 14, letterSpacing: 1.5, color: RavoColors.accent },
  gap: { flex: 1 },
  line: {
    fontSize: 10,
    lineHeight: 15,
    fontFamily: Fonts.mono,
    padding: 6,
    borderRadius: 8,
    backgroundColor: fade(RavoColors.accent, 0.14),
  },
});

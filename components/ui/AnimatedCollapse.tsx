/*
 * Animates a section between closed and open by driving one shared value, `progress`, from 0 to 1
 * and back. Both the opacity and the height limit derive from it, and the limit also needs the
 * content's height, which `onLayout` reports from the inner view. While closed, the clipped view
 * gets `inertProps`.
 */
import { useEffect, useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { inertProps } from '@/lib/platform/inert';

export const COLLAPSE_EXPAND_MS = 280;
export const COLLAPSE_COLLAPSE_MS = 220;

interface Props {
  expanded: boolean;
  /** Height to open to before the content has been measured. */
  estimatedHeight?: number;
  children: ReactNode;
}

/** Opens and closes its content in place. The content is always laid out, so that its height is known. */
export function AnimatedCollapse({ expanded, estimatedHeight = 400, children }: Props) {
  const progress = useSharedValue(expanded ? 1 : 0);
  const [measured, setMeasured] = useState(0);
  const shown = useRef(expanded);

  useEffect(() => {
    // On mount `progress` already has its final value, so nothing is animated until `expanded`
    // changes.
    if (shown.current === expanded) return;
    shown.current = expanded;
    progress.set(
      expanded
        ? withTiming(1, { duration: COLLAPSE_EXPAND_MS, easing: Easing.out(Easing.cubic) })
        : withTiming(0, { duration: COLLAPSE_COLLAPSE_MS, easing: Easing.in(Easing.cubic) }),
    );
  }, [expanded, progress]);

  // Content measured at 120 opens to 122. The 2 spare points cover height changes of up to 1
  // point, which `onLayout` ignores to save renders.
  const open = measured > 0 ? measured + 2 : estimatedHeight;
  const style = useAnimatedStyle(() => ({ opacity: progress.get(), maxHeight: progress.get() * open }));

  return (
    <Animated.View {...(expanded ? {} : inertProps)} style={[styles.clip, style]}>
      <View
        onLayout={({ nativeEvent: { layout } }) => {
          if (layout.height > 0 && Math.abs(layout.height - measured) > 1) setMeasured(layout.height);
        }}
      >
        {children}
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ clip: { overflow: 'hidden' } });

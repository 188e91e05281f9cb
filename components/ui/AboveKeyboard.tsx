import { useLayoutEffect, useRef, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { useKeyboardCover } from '@/hooks/useKeyboardCover';
import { showFieldInUse } from '@/lib/platform/keyboard';

interface Props {
  /** Bottom padding while there is no keyboard, in points. */
  bottom?: number;
  /** Height of what is between this view and the bottom edge of the window, such as the tab bar. */
  below?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * Fills its parent and keeps the content above the on-screen keyboard. `KeyboardAvoidingView` does not work here: after
 * the keyboard has closed, Android reports the window's height without the system's bars, and that view takes the
 * difference for another keyboard.
 */
export function AboveKeyboard({ bottom = 0, below = 0, style, children }: Props) {
  const view = useRef<View>(null);
  const covered = useKeyboardCover();
  useLayoutEffect(() => {
    if (covered > 0) showFieldInUse(view.current);
  }, [covered]);
  return (
    <View ref={view} style={[styles.fill, style, { paddingBottom: Math.max(bottom, covered - below) }]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

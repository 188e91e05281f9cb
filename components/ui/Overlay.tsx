import { useIsFocused } from 'expo-router';
import { useEffect, useState, type ReactNode } from 'react';
import { Modal, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { AboveAllPlace } from '@/components/ui/AboveAll';
import { useLayer, type Level } from '@/hooks/useLayer';
import { usePresence } from '@/hooks/usePresence';
import { GestureRoot } from '@/lib/platform/gesture-root';

const FADE_MS = 200;

interface Props {
  visible: boolean;
  /** The back button, or Escape. Without it only the content closes the layer. */
  onClose?: () => void;
  /** What a screen reader says when the layer opens. */
  label?: string;
  fade?: boolean;
  level?: Level;
  children: ReactNode;
}

/**
 * A layer over the whole screen, above all others that are open. While it is open, focus stays inside.
 *
 * Each layer is a window of the system (`Modal`), the newest on top, which no view of the app can cover. So
 * the topmost window itself shows what lies above all (`AboveAll`), and a layer that would open above a
 * full-screen page waits until that has closed (`useLayer`).
 */
export function Overlay({ visible, onClose, label, fade = false, level = 'sheet', children }: Props) {
  const { drawn, gone } = usePresence(visible);
  const wanted = fade ? drawn : visible;
  const away = useLeftBehind(wanted);
  const { open, onTop } = useLayer(wanted && !away, level);
  // Mounted anew at each opening: in the browser the newest one lies on top.
  if (!open) return null;
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={() => {
        if (visible && onTop) onClose?.();
      }}
      aria-label={label}
    >
      {/* On Android a layer is a window of its own, so gestures need a root of their own. */}
      <GestureRoot style={styles.fill}>
        {fade ? (
          <Fading visible={visible} onGone={gone}>
            {children}
          </Fading>
        ) : (
          children
        )}
        {onTop && <AboveAllPlace />}
      </GestureRoot>
    </Modal>
  );
}

/**
 * True for a layer whose screen has gone beneath another one since the layer opened. Android closes the window
 * then and does not open it again; ours comes back with its screen.
 */
function useLeftBehind(wanted: boolean): boolean {
  const inFront = useIsFocused();
  const [was, setWas] = useState({ inFront, left: false });
  const left = wanted && !inFront && (was.inFront || was.left);
  if (was.inFront !== inFront || was.left !== left) setWas({ inFront, left });
  return left;
}

/** Not the window's own animation: what lies above all would blink with it. */
function Fading({
  visible,
  onGone,
  children,
}: {
  visible: boolean;
  onGone: () => void;
  children: ReactNode;
}) {
  const opacity = useSharedValue(0);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  useEffect(() => {
    opacity.set(
      withTiming(visible ? 1 : 0, { duration: FADE_MS }, (finished) => {
        'worklet';
        if (finished && !visible) scheduleOnRN(onGone);
      }),
    );
    // Only the change counts: `onGone` is a new function each time.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [visible]);
  return (
    <Animated.View style={[styles.fill, { pointerEvents: visible ? 'auto' : 'none' }, fade]}>
      {children}
    </Animated.View>
  );
}

/**
 * What lies behind a dialog or sheet: a touch on it closes. It is no button, so neither the
 * keyboard nor a screen reader stops there; they have the back key and the dialog's own buttons.
 */
export function Backdrop({ onPress, color }: { onPress?: () => void; color?: string }) {
  return (
    <View
      aria-hidden
      testID="backdrop"
      onStartShouldSetResponder={() => true}
      onResponderRelease={onPress}
      style={[StyleSheet.absoluteFill, { backgroundColor: color }]}
    />
  );
}

/**
 * For a layer's scrolling text. In the browser it has the focus when the layer opens, and its frame
 * would look like an error.
 */
export const noFocusFrame: ViewStyle = { outlineStyle: 'solid', outlineWidth: 0 };

const styles = StyleSheet.create({ fill: { flex: 1 } });

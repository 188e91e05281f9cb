import type { ReactNode } from 'react';
import { Modal, StyleSheet, View, type ViewStyle } from 'react-native';

import { GestureRoot } from '@/lib/platform/gesture-root';

interface Props {
  visible: boolean;
  /** The back button, or Escape. */
  onClose: () => void;
  /** What a screen reader says when the layer opens. */
  label?: string;
  fade?: boolean;
  children: ReactNode;
}

/** A layer over the whole screen, above all others. While it is open, focus stays inside. */
export function Overlay({ visible, onClose, label, fade = false, children }: Props) {
  return (
    <Modal
      visible={visible}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType={fade ? 'fade' : 'none'}
      onRequestClose={onClose}
      aria-label={label}
    >
      {/* On Android a layer is a window of its own, so gestures need a root of their own. */}
      <GestureRoot style={styles.fill}>{children}</GestureRoot>
    </Modal>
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

import { useIsFocused } from 'expo-router';
import { useState, type ReactNode } from 'react';
import { Modal, StyleSheet, View, type ViewStyle } from 'react-native';

import { AboveAllPlace } from '@/components/ui/AboveAll';
import { useLayer, type Level } from '@/hooks/useLayer';
import { GestureRoot } from '@/lib/platform/gesture-root';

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
  const away = useLeftBehind(visible);
  const { open, onTop } = useLayer(visible && !away, level);
  // Mounted anew at each opening, since the browser puts the one that was mounted last on top.
  if (!open) return null;
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType={fade ? 'fade' : 'none'}
      onRequestClose={() => {
        if (onTop) onClose?.();
      }}
      aria-label={label}
    >
      {/* On Android a layer is a window of its own, so gestures need a root of their own. */}
      <GestureRoot style={styles.fill}>
        {children}
        {onTop && <AboveAllPlace />}
      </GestureRoot>
    </Modal>
  );
}

/**
 * True for a layer whose screen has gone beneath another one since the layer opened. Android closes the window
 * then and does not open it again; ours comes back with its screen.
 */
function useLeftBehind(visible: boolean): boolean {
  const inFront = useIsFocused();
  const [was, setWas] = useState({ inFront, left: false });
  const left = visible && !inFront && (was.inFront || was.left);
  if (was.inFront !== inFront || was.left !== left) setWas({ inFront, left });
  return left;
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

import type { ReactNode } from 'react';
import { Modal, StyleSheet } from 'react-native';

import { GestureRoot } from './gesture-root';

export interface LayerWindowProps {
  /** Called by the back button or the Escape key. */
  onBack?: () => void;
  /** What a screen reader says when the window opens. On the phone the screen reader says the first text instead. */
  label?: string;
  fade: boolean;
  children: ReactNode;
}

/** A window that covers the app and all open windows while it is mounted. Only the topmost window can be used. */
export function LayerWindow({ onBack, fade, children }: LayerWindowProps) {
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType={fade ? 'fade' : 'none'}
      onRequestClose={onBack}
    >
      <GestureRoot style={styles.fill}>{children}</GestureRoot>
    </Modal>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

import type { ReactNode } from 'react';
import { Modal, StyleSheet } from 'react-native';

import { GestureRoot } from './gesture-root';

export interface LayerWindowProps {
  /** The back button, or Escape. */
  onBack?: () => void;
  /** What a screen reader says when the window opens. On the phone it reads out the first text instead. */
  label?: string;
  fade: boolean;
  children: ReactNode;
}

/** Covers the app and all windows that are open, for as long as it is mounted. Only the topmost can be used. */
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

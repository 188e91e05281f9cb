import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

/** A full-size view that scrolls when it has to, and closes the keyboard on a touch that no control takes. */
export function DismissKeyboardView({ children }: { children: ReactNode }) {
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      bounces={false}
      overScrollMode="never"
      style={styles.fill}
      contentContainerStyle={styles.content}
    >
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, content: { flexGrow: 1 } });

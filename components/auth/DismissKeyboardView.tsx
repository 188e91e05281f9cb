import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

/** Fills its parent, scrolls when the content is higher, and closes the keyboard when a touch hits no control. */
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

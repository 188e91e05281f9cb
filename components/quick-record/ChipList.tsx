import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

/** A list of choices with a limited height. It scrolls inside the page. */
export function ChipList({ children }: { children: ReactNode }) {
  return (
    <ScrollView nestedScrollEnabled style={styles.list}>
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ list: { maxHeight: 160 } });

import { useIsFocused } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { inertProps } from '@/lib/platform/inert';

/** Browsers only draw the other tabs beneath the one in front, where the keyboard would still find them. */
export function InertBehind({ children }: { children: ReactNode }) {
  return (
    <View {...(!useIsFocused() && inertProps)} style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

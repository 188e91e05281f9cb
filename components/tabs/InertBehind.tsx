import { useIsFocused } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { inertProps } from '@/lib/platform/inert';

/**
 * Makes a tab inert while another one is in front. Browsers keep it in the page, where the keyboard could
 * still reach it.
 */
export function InertBehind({ children }: { children: ReactNode }) {
  return (
    <View {...(!useIsFocused() && inertProps)} style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

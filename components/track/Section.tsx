import type { ReactNode } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';

import { CardHeader } from '@/components/ui/Card';
import type { Info } from '@/components/ui/Explanation';
import { Space } from '@/constants/theme';

export interface SectionProps {
  title: string;
  info?: Info;
  /** At the right of the title */
  right?: ReactNode;
  onLayout?: (event: LayoutChangeEvent) => void;
  children: ReactNode;
}

/** A title above its card. */
export function Section({ title, info, right, onLayout, children }: SectionProps) {
  return (
    <View onLayout={onLayout} style={styles.section}>
      <CardHeader title={title} info={info} right={right} style={styles.header} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: Space.s, marginTop: Space.s },
  header: { paddingHorizontal: Space.xs },
});

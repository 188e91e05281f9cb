/*
 * Puts a header with an optional explanation and right-hand content above any card.
 */
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { CardHeader } from '@/components/ui/Card';
import type { Info } from '@/components/ui/Explanation';
import { Space } from '@/constants/theme';

export interface SectionProps {
  title: string;
  info?: Info;
  /** Shown at the right of the title. */
  right?: ReactNode;
  /**
   * Lets a caller reach the outer view, for example to find its position.
   */
  anchorRef?: Ref<View>;
  children: ReactNode;
}

/** A title above its card. */
export function Section({ title, info, right, anchorRef, children }: SectionProps) {
  // Android may drop views that only do layout. Turning that off keeps a native view behind the
  // ref.
  return (
    <View ref={anchorRef} collapsable={false} style={styles.section}>
      <CardHeader title={title} info={info} right={right} style={styles.header} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: Space.s, marginTop: Space.s },
  header: { paddingHorizontal: Space.xs },
});

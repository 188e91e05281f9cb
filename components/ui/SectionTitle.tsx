/*
 * Renders a string as a muted level-two heading. The capitals come from the style alone, so
 * callers pass the text in its normal case.
 */
import { StyleSheet } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Space } from '@/constants/theme';

/** The title above a card. */
export function SectionTitle({ children }: { children: string }) {
  return (
    <AppText role="heading" aria-level={2} size="small" tone="muted" weight="semiBold" style={styles.title}>
      {children}
    </AppText>
  );
}

const styles = StyleSheet.create({
  title: { textTransform: 'uppercase', letterSpacing: 0.6, marginTop: Space.m, marginLeft: Space.xs },
});

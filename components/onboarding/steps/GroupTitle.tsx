/*
 * Renders a second-level heading with an optional icon before it, in a muted colour from the
 * tokens. The capitals come from the style alone, so callers pass text in its normal case, and the
 * text must be a plain string.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTokens } from '@/components/onboarding/kit';
import { AppText } from '@/components/ui/AppText';
import { AppFonts } from '@/constants/theme';

/** The title of a group of choices in a long list. */
export function GroupTitle({ icon, children }: { icon?: ReactNode; children: string }) {
  const { sub } = useTokens();
  return (
    <View style={styles.title}>
      {icon}
      <AppText role="heading" aria-level={2} style={[styles.text, { color: sub }]}>
        {children}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 22, marginBottom: 8 },
  text: {
    fontSize: 12,
    lineHeight: 18,
    letterSpacing: 0.6,
    textTransform: 'uppercase',
    fontFamily: AppFonts.bold,
  },
});

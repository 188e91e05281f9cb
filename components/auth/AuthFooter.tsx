import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { LockGlyph } from '@/components/auth/glyphs';
import { TermsTextSheet } from '@/components/legal/TermsTextSheet';
import { AppText } from '@/components/ui/AppText';
import { TextLink } from '@/components/ui/TextLink';
import { Space } from '@/constants/theme';
import { useKeyboardCover } from '@/hooks/useKeyboardCover';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props {
  /** The height of the system's navigation bar, for a page that extends below it. */
  bottomInset?: number;
}

/** The footer of the pages for signing in and signing up. Hidden while the keyboard is open. */
export function AuthFooter({ bottomInset = 0 }: Props) {
  const t = useTexts();
  const { icon } = useColors();
  const keyboardOpen = useKeyboardCover() > 0;
  const [termsOpen, setTermsOpen] = useState(false);
  // Has to stay below the hooks, since React needs the same hooks in the same order on each
  // render. The component stays mounted, so termsOpen keeps its value meanwhile.
  if (keyboardOpen) return null;

  // The bottom padding is the larger of the inset and Space.m, not their sum, so an inset of 0
  // still leaves Space.m.
  return (
    <View style={[styles.footer, { paddingBottom: Math.max(bottomInset, Space.m) }]}>
      <View style={styles.row}>
        <LockGlyph color={icon} />
        <AppText size="caption" tone="muted" style={styles.text}>
          {t.loginSecureNote}
        </AppText>
      </View>
      <TextLink underlined tone="muted" label={t.loginPrivacyTerms} onPress={() => setTermsOpen(true)} />
      <AppText size="caption" tone="muted">
        {t.loginCopyright}
      </AppText>
      <TermsTextSheet visible={termsOpen} onClose={() => setTermsOpen(false)} title={t.loginPrivacyTerms} />
    </View>
  );
}

/**
 * The automatic top margin pushes the footer to the end of a column that has height to spare.
 */
const styles = StyleSheet.create({
  footer: { marginTop: 'auto', paddingTop: Space.m, paddingHorizontal: 20, alignItems: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { flexShrink: 1, textAlign: 'center' },
});

import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { LockGlyph } from '@/components/auth/glyphs';
import { AppText } from '@/components/ui/AppText';
import { onKeyboardHeight } from '@/lib/platform/keyboard';

interface Props {
  textColor: string;
  secureNote: string;
  privacyTerms: string;
  onPrivacyTerms: () => void;
  copyright: string;
  bottomInset: number;
}

/** The foot of the sign-in pages. It makes room while the keyboard is up. */
export function AuthFooter({
  textColor,
  secureNote,
  privacyTerms,
  onPrivacyTerms,
  copyright,
  bottomInset,
}: Props) {
  const [covered, setCovered] = useState(false);
  useEffect(() => onKeyboardHeight((height) => setCovered(height > 0)), []);
  if (covered) return null;

  const text = [styles.text, { color: textColor }];
  return (
    <View style={[styles.footer, { paddingBottom: Math.max(bottomInset, 12) }]}>
      <View style={styles.row}>
        <LockGlyph color={textColor} />
        <AppText style={text}>{secureNote}</AppText>
      </View>
      <Pressable role="link" onPress={onPrivacyTerms} hitSlop={8}>
        <AppText style={[text, styles.link]}>{privacyTerms}</AppText>
      </Pressable>
      <AppText style={text}>{copyright}</AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { marginTop: 'auto', paddingTop: 12, paddingHorizontal: 20, alignItems: 'center', gap: 4 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  text: { flexShrink: 1, fontSize: 12, lineHeight: 17, textAlign: 'center' },
  link: { textDecorationLine: 'underline' },
});

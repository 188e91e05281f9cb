import { StyleSheet, View } from 'react-native';

import type { DeletionTexts } from '@/components/auth/deletion-texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { AppFonts } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface Props {
  email: string;
  texts: DeletionTexts;
  /** Back to the form, where the confirmation is still typed in. */
  onAgain: () => void;
  onCancel: () => void;
}

/** The request is on its way; the link in the mail decides. */
export function DeletionMailed({ email, texts, onAgain, onCancel }: Props) {
  const colors = useColors();
  return (
    <View style={styles.page}>
      <Icon name="envelope-o" size={52} color={colors.tint} />
      <AppText role="heading" style={[styles.title, { color: colors.text }]}>
        {texts.mailed}
      </AppText>
      <AppText style={[styles.address, { color: colors.tint }]}>{email}</AppText>
      <AppText style={[styles.text, { color: colors.text }]}>{texts.mailedBody}</AppText>
      <AppText style={[styles.note, { color: colors.placeholder }]}>{texts.linkExpiry}</AppText>
      <Button kind="outline" label={texts.again} onPress={onAgain} style={styles.button} />
      <Button kind="plain" label={texts.cancel} onPress={onCancel} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 32, gap: 12 },
  title: { fontSize: 20, fontFamily: AppFonts.bold, textAlign: 'center', marginTop: 8 },
  address: { fontSize: 15, fontFamily: AppFonts.semiBold, textAlign: 'center' },
  text: { fontSize: 15, lineHeight: 23, textAlign: 'center' },
  note: { fontSize: 13 },
  button: { alignSelf: 'stretch', marginTop: 8 },
});

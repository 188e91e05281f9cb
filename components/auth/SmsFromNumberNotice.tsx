import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { fmt, type I18nTable } from '@/constants/i18n';
import type { Palette } from '@/constants/theme';

interface Props {
  fromNumber: string | null;
  colors: Pick<Palette, 'placeholder'>;
  t: I18nTable;
}

/** Who will send the code, so that nobody takes the message for a fraud. */
export function SmsFromNumberNotice({ fromNumber, colors, t }: Props) {
  const text = fromNumber ? fmt(t.smsFromNumberNotice, { phone: fromNumber }) : t.smsFromNumberNoticeGeneric;
  return (
    <View style={styles.row}>
      <Icon name="comment-o" size={14} color={colors.placeholder} style={styles.icon} />
      <AppText style={[styles.text, { color: colors.placeholder }]}>{text}</AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: 8 },
  icon: { marginTop: 2 },
  text: { flexShrink: 1, fontSize: 13, lineHeight: 18 },
});

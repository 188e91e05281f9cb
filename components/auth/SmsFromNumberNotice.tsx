import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { fmt } from '@/constants/i18n';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/** Names the sender of the text message with the code, if it is known, so that users trust the message. */
export function SmsFromNumberNotice({ fromNumber }: { fromNumber: string | null }) {
  const t = useTexts();
  const { icon } = useColors();
  return (
    <View style={styles.row}>
      <Icon name="comment-o" size={14} color={icon} style={styles.icon} />
      <AppText size="small" tone="muted" style={styles.text}>
        {fromNumber ? fmt(t.smsFromNumberNotice, { phone: fromNumber }) : t.smsFromNumberNoticeGeneric}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: Space.s },
  icon: { marginTop: 2 },
  text: { flexShrink: 1 },
});

import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { GradientButton } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { AppFonts } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

export function ServerUnreachable({ retrying, onRetry }: { retrying: boolean; onRetry: () => void }) {
  const colors = useColors();
  const i18n = useTexts();
  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      <View style={[styles.badge, { backgroundColor: `${colors.tint}1f` }]}>
        <Icon name="cloud" size={40} color={colors.tint} />
      </View>
      <AppText role="heading" style={[styles.title, { color: colors.text }]}>
        {i18n.serverUnreachableTitle}
      </AppText>
      <AppText balanced style={[styles.body, { color: colors.icon }]}>
        {i18n.serverUnreachableBody}
      </AppText>
      <GradientButton label={i18n.retry} busy={retrying} onPress={onRetry} style={styles.button} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
  badge: { width: 88, height: 88, borderRadius: 44, alignItems: 'center', justifyContent: 'center' },
  title: { marginTop: 24, fontSize: 20, fontFamily: AppFonts.bold, textAlign: 'center' },
  body: { marginTop: 8, marginBottom: 28, fontSize: 15, lineHeight: 22, textAlign: 'center' },
  button: { minWidth: 150, borderRadius: 24 },
});

import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

export function ServerUnreachable({ retrying, onRetry }: { retrying: boolean; onRetry: () => void }) {
  const colors = useColors();
  const t = useTexts();
  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      <View style={[styles.badge, { backgroundColor: fade(colors.tint, 0.12) }]}>
        <Icon name="cloud" size={40} color={colors.tint} />
      </View>
      <AppText role="heading" size="headline" balanced style={styles.title}>
        {t.serverUnreachableTitle}
      </AppText>
      <AppText tone="muted" size="body" balanced style={styles.body}>
        {t.serverUnreachableBody}
      </AppText>
      <Button label={t.retry} busy={retrying} onPress={onRetry} style={styles.button} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
  badge: { width: 88, height: 88, borderRadius: 44, alignItems: 'center', justifyContent: 'center' },
  title: { marginTop: 24, textAlign: 'center' },
  body: { marginTop: 8, marginBottom: 28, textAlign: 'center' },
  button: { minWidth: 150, borderRadius: 24 },
});

import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { getI18n } from '@/constants/i18n';
import { useI18n } from '@/hooks/useLocale';
import { useColors } from '@/hooks/useTheme';

/** The place of a screen that is still to come: its title and nothing else. */
export function EmptyScreen({ zh, en }: { zh: string; en: string }) {
  const { text } = useColors();
  const title = useI18n() === getI18n('en') ? en : zh;
  return (
    <View style={styles.screen}>
      <AppText role="heading" style={[styles.title, { color: text }]}>
        {title}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  title: { fontSize: 20 },
});

import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { useColors } from '@/hooks/useTheme';

/** The place of a screen that is still to come: its title and nothing else. */
export function EmptyScreen({ title }: { title: string }) {
  const { text } = useColors();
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

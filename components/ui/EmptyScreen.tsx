import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { useLanguage } from '@/hooks/useTexts';

/** The place of a screen that is still to come: its title and nothing else. */
export function EmptyScreen(title: { zh: string; en: string }) {
  return (
    <View style={styles.screen}>
      <AppText role="heading" size="headline">
        {title[useLanguage()]}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, alignItems: 'center', justifyContent: 'center' } });

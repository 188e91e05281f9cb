import { StyleSheet, View } from 'react-native';

import { Explanation } from '@/components/ui/Explanation';
import { SectionTitle } from '@/components/ui/SectionTitle';
import { Space } from '@/constants/theme';

/** The title above a card, with an explanation of the whole card. */
export function CardTitle({ title, about }: { title: string; about: string }) {
  return (
    <View style={styles.line}>
      <SectionTitle>{title}</SectionTitle>
      <View style={styles.info}>
        <Explanation about={title} info={{ title, body: about }} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: Space.s },
  // The same margin as that of the title.
  info: { marginTop: Space.m },
});

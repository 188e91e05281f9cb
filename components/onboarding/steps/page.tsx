import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { PageTitle } from '@/components/onboarding/kit';
import { hidesKeyboardOnDrag } from '@/lib/platform/keyboard';

/** The part below a title that stays in place. It reaches the screen's edges, where it would cut off shadows. */
export function ScrollBelowTitle({ children }: { children: ReactNode }) {
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      style={styles.toEdges}
      contentContainerStyle={styles.belowTitle}
    >
      {children}
    </ScrollView>
  );
}

interface ScrollPageProps {
  title: string;
  subtitle?: string;
  /** Of the title, in place of that of the page's text. */
  titleColor?: string;
  children: ReactNode;
}

/** A long page, whose title scrolls away with the rest. */
export function ScrollPage({ title, subtitle, titleColor, children }: ScrollPageProps) {
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      {...hidesKeyboardOnDrag}
      contentContainerStyle={styles.page}
    >
      <View style={styles.header}>
        <PageTitle title={title} subtitle={subtitle} color={titleColor} />
      </View>
      {children}
    </ScrollView>
  );
}

/** The keys with this one added at the end, or taken out. */
export const toggled = (keys: string[], key: string): string[] =>
  keys.includes(key) ? keys.filter((other) => other !== key) : [...keys, key];

const PICTURES = /[\u{1F000}-\u{1FAFF}\u{2600}-\u{27BF}\u{FE0F}]/gu;

/** A label of the tables without its emoji: the page draws an icon in its place. */
export const withoutEmoji = (label: string): string => label.replace(PICTURES, '').trim();

const styles = StyleSheet.create({
  toEdges: { flex: 1, marginHorizontal: -24 },
  belowTitle: { paddingHorizontal: 24, paddingBottom: 24 },
  page: { paddingHorizontal: 24, paddingTop: 40, paddingBottom: 24 },
  header: { marginBottom: 28 },
});

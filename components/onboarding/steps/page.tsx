import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { PageTitle } from '@/components/onboarding/kit';
import { hidesKeyboardOnDrag } from '@/lib/platform/keyboard';

/**
 * The scrolling part below a fixed title. It is as wide as the screen, or it would cut off the shadows of its cards.
 */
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
  /** Colour of the title. By default it has the palette's text colour. */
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

/** Returns the keys with `key` added at the end, or without it if it was among them. */
export const toggled = (keys: string[], key: string): string[] =>
  keys.includes(key) ? keys.filter((other) => other !== key) : [...keys, key];

const PICTURES = /[\u{1F000}-\u{1FAFF}\u{2600}-\u{27BF}\u{FE0F}]/gu;

/** A label from the tables without its emoji, because the page shows an icon instead. */
export const withoutEmoji = (label: string): string => label.replace(PICTURES, '').trim();

const styles = StyleSheet.create({
  toEdges: { flex: 1, marginHorizontal: -24 },
  belowTitle: { paddingHorizontal: 24, paddingBottom: 24 },
  page: { paddingHorizontal: 24, paddingTop: 40, paddingBottom: 24 },
  header: { marginBottom: 28 },
});

/*
 * Lays out the heading line shared by food and water records, and formats the time that the cards
 * also use in their spoken labels. The meal type selects a set of colours: the base accent tints
 * the border and background of the tag, and a shade for the current scheme colours its text.
 * Records from a quick entry get a second, grey tag.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { getMealLabel } from '@/constants/meal-types';
import { fade, Radius, Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';
import type { MealRecordRow } from '@/lib/records/meals';
import { formatWideTime } from '@/lib/settings/units';

/** The accent colour of a meal type, and its shades for text on the light and the dark card. */
const ACCENTS: Record<string, { accent: string; light: string; dark: string } | undefined> = {
  breakfast: { accent: '#f97316', light: '#b93d0b', dark: '#fb923c' },
  lunch: { accent: '#3b82f6', light: '#1d4ed8', dark: '#60a5fa' },
  dinner: { accent: '#a855f7', light: '#7e22ce', dark: '#c084fc' },
  snack: { accent: '#22c55e', light: '#166534', dark: '#4ade80' },
};
/**
 * Used for a type that has no entry above, and as the grey of the quick tag.
 */
const OTHER = { accent: '#64748b', light: '#475569', dark: '#94a3b8' };

interface Props {
  meal: MealRecordRow;
  /** The energy, or the amount of water */
  figure: string;
  /**
   * Placed after the figure at the right end, as the food card does with its arrow.
   */
  children?: ReactNode;
}

/** The first line of a record: time, meal type and amount. */
export function MealHeading({ meal, figure, children }: Props) {
  const t = useTexts();
  const locale = useLanguage();
  // The scheme is used as a key into the colours, so a missing one has to become `light` or
  // `dark`.
  const scheme = useColorScheme() ?? 'light';
  const type = meal.meal_type;
  // An unknown type still gets a tag, in the grey colours. A record without a type gets these
  // colours too, but then no tag is drawn. For breakfast in the dark scheme the text is #fb923c,
  // over #f97316 at 9 percent.
  const colors = (type && ACCENTS[type]) || OTHER;
  return (
    <View style={styles.line}>
      <AppText size="caption" tone="muted">
        {mealTime(meal, locale)}
      </AppText>
      {type && (
        <AppText
          weight="medium"
          style={[
            styles.tag,
            {
              color: colors[scheme],
              borderColor: fade(colors.accent, 0.25),
              backgroundColor: fade(colors.accent, 0.09),
            },
          ]}
        >
          {getMealLabel(type, locale)}
        </AppText>
      )}
      {meal.source.startsWith('quick_') && (
        <AppText
          tone="muted"
          style={[styles.tag, { borderColor: 'transparent', backgroundColor: fade(OTHER.accent, 0.15) }]}
        >
          {t.quickSource}
        </AppText>
      )}
      <AppText size="small" tone="accent" weight="bold" style={styles.figure}>
        {figure}
      </AppText>
      {children}
    </View>
  );
}

/** "07:30 PM", "19:30". */
export const mealTime = ({ created_at }: Pick<MealRecordRow, 'created_at'>, locale: string): string =>
  formatWideTime(new Date(created_at), locale);

/**
 * Both tags keep the border width of 1, and the quick tag merely makes it transparent, so they
 * have the same height. `figure` grows and aligns right, which moves the amount to the end of the
 * line.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  tag: {
    fontSize: 11,
    lineHeight: 15,
    paddingHorizontal: 7,
    paddingVertical: 1,
    borderRadius: Radius.row,
    borderWidth: 1,
    overflow: 'hidden',
  },
  figure: { flexGrow: 1, textAlign: 'right', marginLeft: Space.xs },
});

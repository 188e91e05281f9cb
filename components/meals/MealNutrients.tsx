/*
 * Lists the nutrients that an entry really contains, as titled groups of three columns. The groups
 * and their columns come from `MEAL_NUTRIENT_GROUPS`, whose `col` names the field to read from the
 * entry. The result is a plain array without a wrapper, so the parent sets the space between
 * groups.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { FitText } from '@/components/ui/FitText';
import { MEAL_NUTRIENT_GROUPS } from '@/constants/nutrient-groups';
import { Space } from '@/constants/theme';
import { useLanguage } from '@/hooks/useTexts';
import { formatNutrientDetail } from '@/lib/nutrition/nutrient-value';
import type { DayEntry } from '@/lib/records/taken-doses';

/** The nutrients of a meal or a supplement dose, by group. */
export function MealNutrients({ meal }: { meal: DayEntry }) {
  // Any language other than English gets the Chinese names.
  const english = useLanguage() === 'en';
  return MEAL_NUTRIENT_GROUPS.map(({ titleEn, titleZh, fields }) => {
    // Missing and zero values are both left out: 12, null and 0 give a single cell.
    const contained = fields.filter(({ col }) => (meal[col] ?? 0) > 0);
    // A group with nothing left yields `false`, which React does not draw, so no title stands
    // alone.
    return (
      contained.length > 0 && (
        <View key={titleEn} style={styles.group}>
          <AppText role="heading" aria-level={3} tone="accent" weight="bold" style={styles.title}>
            {english ? titleEn : titleZh}
          </AppText>
          <View style={styles.cells}>
            {contained.map(({ col, en, zh, unit }) => (
              <View key={col} style={styles.cell}>
                <FitText size="caption" tone="muted">
                  {english ? en : zh}
                </FitText>
                <FitText size="body" weight="semiBold" style={styles.value}>
                  {formatNutrientDetail(meal[col] ?? 0)}
                  {unit !== '' && <AppText size="caption" tone="muted">{` ${unit}`}</AppText>}
                </FitText>
              </View>
            ))}
          </View>
        </View>
      )
    );
  });
}

/**
 * Three cells of 33.33% fill 99.99% of the row, so a column gap would push the third onto the next
 * line. The space between columns is therefore padding inside the cell. Four nutrients take two
 * rows.
 */
const styles = StyleSheet.create({
  group: { gap: Space.s },
  title: { fontSize: 12, lineHeight: 17, letterSpacing: 1.2, textTransform: 'uppercase' },
  cells: { flexDirection: 'row', flexWrap: 'wrap', rowGap: Space.s },
  cell: { width: '33.33%', paddingRight: Space.s },
  value: { fontVariant: ['tabular-nums'] },
});

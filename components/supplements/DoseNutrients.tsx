/*
 * Shows the nutrient amounts of a single dose as titled groups in a three-column grid. The
 * supplement is first turned into a payload keyed by column, and the shared group table then
 * decides which columns appear, in which order and under which title. The note at the bottom
 * depends on whether any group is left to show.
 */
import { StyleSheet, View } from 'react-native';

import { SUPP_NUTRIENT_GROUPS } from '@/components/supplements/nutrient-groups';
import { texts } from '@/components/supplements/texts';
import { AppText } from '@/components/ui/AppText';
import { Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { nutritionToDbPayload } from '@/lib/nutrition/food-record';
import { formatSuppNutrientValue } from '@/lib/supplements/format';
import type { UserSupplement } from '@/lib/supplements/model';

/** The nutrients of one dose. Those without an amount are left out. */
export function DoseNutrients({ supplement }: { supplement: UserSupplement }) {
  const t = useTexts(texts);
  const language = useLanguage();
  const dose = nutritionToDbPayload(supplement);
  // The amounts are filtered before the groups, so a group whose amounts are all zero loses its
  // title too. A missing amount fails `> 0` just as zero does and needs no check of its own.
  const groups = SUPP_NUTRIENT_GROUPS.map((group) => ({
    title: group[language],
    fields: group.fields.filter(({ col }) => dose[col] > 0),
  })).filter(({ fields }) => fields.length > 0);

  return (
    <View style={styles.panel}>
      {groups.map(({ title, fields }) => (
        <View key={title} style={styles.group}>
          <AppText size="caption" weight="semiBold" tone="muted">
            {title.toUpperCase()}
          </AppText>
          <View style={styles.grid}>
            {fields.map(({ col, unit, ...label }) => (
              <View key={col} style={styles.item}>
                <AppText size="caption" tone="muted" numberOfLines={1}>
                  {label[language]}
                </AppText>
                <AppText size="small" weight="semiBold">
                  {`${formatSuppNutrientValue(dose[col])} ${unit}`.trim()}
                </AppText>
              </View>
            ))}
          </View>
        </View>
      ))}
      <AppText size="caption" tone="muted" italic style={styles.note}>
        {groups.length > 0 ? t.nutrientsFromLabel : t.noNutrients}
      </AppText>
    </View>
  );
}

/**
 * Three items of 33.3% come to 99.9% of the row, so rounding does not push the third onto the next
 * line.
 */
const styles = StyleSheet.create({
  panel: { gap: Space.m, paddingTop: Space.m },
  group: { gap: Space.xs },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: Space.s },
  item: { width: '33.3%', paddingRight: Space.s },
  note: { textAlign: 'center' },
});

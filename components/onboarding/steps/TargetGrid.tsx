/*
 * Draws each target as a tile with its value, unit and name. The `column` of a cell is the key
 * into the tables of labels and units, and both lookups have a fallback, so a column that is
 * missing there still gets a tile. Nothing is stored here: the tiles follow from `cells`, the
 * language and the palette.
 */
import { StyleSheet, View } from 'react-native';

import { ACCENT, useTokens } from '@/components/onboarding/kit';
import { AppText } from '@/components/ui/AppText';
import { FitText } from '@/components/ui/FitText';
import { TARGET_FIELD_LABELS, TARGET_FIELD_UNITS } from '@/constants/onboarding/target-fields';
import { AppFonts, fade, Radius } from '@/constants/theme';
import { TextLimit } from '@/hooks/useTextScale';
import { useLanguage } from '@/hooks/useTexts';
import type { TargetCell } from '@/lib/onboarding/preview';

/** Targets as small tiles, four to a row. */
export function TargetGrid({ cells }: { cells: TargetCell[] }) {
  const c = useTokens();
  const language = useLanguage();
  return (
    <View style={styles.grid}>
      {cells.map(({ column, value }) => {
        // Without a label, the column's own name is shortened: `intake_iron_target` becomes
        // `iron`. The `g` flag is needed to remove both ends, as otherwise only the prefix would
        // go.
        const label = TARGET_FIELD_LABELS[column]?.[language] ?? column.replace(/^intake_|_target$/g, '');
        const unit = TARGET_FIELD_UNITS[column] ?? '';
        // `column` is also the React key, so it must not occur twice in `cells`. The outer view
        // takes a quarter of the width including the gap, and the inner one paints the tile.
        return (
          <View key={column} style={styles.place}>
            <View role="img" aria-label={`${label}: ${value} ${unit}`.trim()} style={styles.tile}>
              <View style={styles.bar} />
              <TextLimit>
                <FitText style={[styles.value, { color: c.accentText }]}>{String(value)}</FitText>
                <AppText numberOfLines={1} style={[styles.unit, { color: c.sub }]}>
                  {unit}
                </AppText>
                <FitText minimumFontScale={0.75} style={[styles.label, { color: c.text }]}>
                  {label}
                </FitText>
              </TextLimit>
            </View>
          </View>
        );
      })}
    </View>
  );
}

/**
 * Half of the gap is padding on each side of a place, and the grid's negative margin takes it back
 * at the outer edges. In a space 352 wide, the grid is 360, a place 90 and a tile 82: 4 × 82 + 3 ×
 * 8 = 352.
 */
const GAP = 8;

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -GAP / 2 },
  place: { width: '25%', padding: GAP / 2 },
  tile: {
    // Gives all tiles of a row the same height. A tile whose label had to shrink would otherwise be lower.
    flexGrow: 1,
    alignItems: 'center',
    paddingTop: 9,
    paddingBottom: 8,
    paddingHorizontal: 4,
    borderRadius: Radius.row,
    overflow: 'hidden',
    backgroundColor: fade(ACCENT, 0.08),
  },
  bar: { position: 'absolute', top: 0, left: 0, right: 0, height: 3, backgroundColor: ACCENT },
  value: {
    fontSize: 18,
    lineHeight: 24,
    fontFamily: AppFonts.xBold,
    fontVariant: ['tabular-nums'],
  },
  unit: { height: 14, fontSize: 10, lineHeight: 14 },
  label: { fontSize: 11, lineHeight: 16, fontFamily: AppFonts.semiBold },
});

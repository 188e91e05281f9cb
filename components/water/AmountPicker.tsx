/*
 * Lets the user set one amount of water in two ways that share a single value. The slider and the
 * row of presets both show the `value` they are given and report a new one through `onChange`, so
 * the parent owns the amount and neither control can drift from the other. Amounts stay in
 * millilitres throughout, and `unit` affects the texts and which presets are offered.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { AmountSlider } from '@/components/ui/AmountSlider';
import { AppText } from '@/components/ui/AppText';
import { Reach } from '@/components/ui/Reach';
import { WATER_BLUE, WATER_FILL } from '@/components/water/colors';
import { AppFonts, Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { haptic } from '@/lib/platform/haptics';
import type { WaterUnit } from '@/lib/settings/units';
import { formatWater, formatWaterNum, WATER_STEP_ML, waterUnitLabel } from '@/lib/water/hydration';
import { presetsFor, WATER_AMOUNT_MAX_ML, WATER_AMOUNT_MIN_ML } from '@/lib/water/page-math';

/**
 * The picker keeps no copy of the amount. A drag or a press shows only once the parent passes the
 * new value back in.
 */
interface Props {
  /** The drink's size in ml */
  value: number;
  /**
   * Receives millilitres even while the page shows ounces, so the parent must not convert again.
   */
  onChange: (ml: number) => void;
  unit: WaterUnit;
}

/** Chooses the size of a drink with a slider or one of six presets. */
export function AmountPicker({ value, onChange, unit }: Props) {
  const t = useTexts();
  const colors = useColors();
  return (
    <View style={styles.picker}>
      <View style={styles.line}>
        <View style={styles.amount}>
          <AppText style={styles.number}>{formatWaterNum(value, unit)}</AppText>
          <AppText size="small" tone="muted">
            {waterUnitLabel(unit)}
          </AppText>
        </View>
        <View style={styles.slider}>
          <AmountSlider
            value={value}
            min={WATER_AMOUNT_MIN_ML}
            max={WATER_AMOUNT_MAX_ML}
            step={WATER_STEP_ML}
            onChange={onChange}
            label={t.waterAmountCardTitle}
            valueText={formatWater(value, unit)}
            ends={[formatWater(WATER_AMOUNT_MIN_ML, unit), formatWater(WATER_AMOUNT_MAX_ML, unit)]}
            color={WATER_BLUE}
          />
        </View>
      </View>
      <View role="radiogroup" aria-label={t.waterAmountCardTitle} style={styles.presets}>
        {presetsFor(unit).map((ml) => {
          // The match is exact. A slider value that lies between two presets leaves the whole row
          // unchecked, which is a valid state of this group.
          const chosen = ml === value;
          return (
            <Pressable
              key={ml}
              role="radio"
              aria-checked={chosen}
              aria-label={formatWater(ml, unit)}
              onPress={() => {
                // Runs on every press, also when the preset is already chosen. In that case
                // `onChange` gets the same amount again.
                haptic('selection');
                onChange(ml);
              }}
              hitSlop={{ top: 5, bottom: 5 }}
              style={({ pressed }) => [
                styles.preset,
                { backgroundColor: chosen ? WATER_FILL : colors.track },
                pressed && styles.pressed,
              ]}
            >
              <Reach y={5} />
              <AppText size="small" weight="semiBold" tone={chosen ? 'onAccent' : 'text'}>
                {formatWaterNum(ml, unit)}
              </AppText>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * A preset is 34 points high and its `hitSlop` adds 5 above and 5 below, so it reacts over 44
 * points. The presets share the width equally through `flex: 1`.
 */
const styles = StyleSheet.create({
  picker: { alignSelf: 'stretch', gap: Space.s },
  line: { flexDirection: 'row', alignItems: 'center', gap: Space.m },
  // Wide enough for the longest number. Otherwise the slider would change its length during a drag.
  amount: { flexDirection: 'row', alignItems: 'baseline', gap: 3, minWidth: 78 },
  number: { fontSize: 30, lineHeight: 38, fontFamily: AppFonts.bold, fontVariant: ['tabular-nums'] },
  slider: { flex: 1 },
  presets: { flexDirection: 'row', gap: 6 },
  preset: {
    flex: 1,
    height: 34,
    borderRadius: Radius.row,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.6 },
});

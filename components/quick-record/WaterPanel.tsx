/*
 * Lets the user set an amount of water by preset or slider, and warns when it is large. Amounts
 * stay in the user's unit throughout, as the presets and the slider settings do; only the warning
 * converts to millilitres. The parent owns the amount and does the logging when `onRecord` is
 * called.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { AmountSliderRow } from '@/components/quick-record/AmountSliderRow';
import { RecordButton } from '@/components/quick-record/RecordButton';
import { AppText } from '@/components/ui/AppText';
import { Chip } from '@/components/ui/Chip';
import { Icon } from '@/components/ui/Icon';
import { Notices, Radius, Space, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import {
  formatWater,
  getWaterPresets,
  getWaterSliderConfig,
  toMl,
  type WaterUnit,
} from '@/lib/settings/units';

interface Props {
  /** In `unit`. */
  amount: number;
  unit: WaterUnit;
  onAmount: (amount: number) => void;
  busy: boolean;
  onRecord: () => void;
}

export function WaterPanel({ amount, unit, onAmount, busy, onRecord }: Props) {
  const t = useTexts();
  const display = formatWater(amount, unit);
  // The presets of the other unit, used as the small second line of each chip. They are matched by
  // position and not converted, so both lists need the same length and order.
  const others = getWaterPresets(unit === 'oz' ? 'ml' : 'oz');
  return (
    <>
      <ScrollView
        horizontal
        role="radiogroup"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.presets}
      >
        {getWaterPresets(unit).map((preset, place) => (
          <Chip
            key={preset}
            look="outlined"
            color={Status.good}
            label={formatWater(preset, unit)}
            detail={`${others[place]}${unit === 'oz' ? 'ml' : 'oz'}`}
            selected={preset === amount}
            disabled={busy}
            onPress={() => onAmount(preset)}
          />
        ))}
      </ScrollView>
      <AmountSliderRow {...getWaterSliderConfig(unit)} value={amount} onChange={onAmount} display={display} />
      <Warning ml={toMl(amount, unit)} />
      <RecordButton words={[t.recordWaterBtn, display]} busy={busy} onPress={onRecord} />
    </>
  );
}

/**
 * Limits in millilitres, whatever the user's unit. Below 300 there is no warning, from 300 up to
 * but not including 355 the milder one shows, and from 355 the stronger one.
 */
const HIGH_ML = 300;
const MOST_ML = 355;

/**
 * The warning only informs: it does not disable the record button.
 */
function Warning({ ml }: { ml: number }) {
  const t = useTexts();
  if (ml < HIGH_ML) return null;
  const most = ml >= MOST_ML;
  const { text, background } = most ? Notices.bad : Notices.attention;
  return (
    <View style={[styles.warning, { backgroundColor: background }]}>
      <Icon name="exclamation-triangle" size={14} color={text} style={styles.triangle} />
      <AppText size="small" style={[styles.words, { color: text }]}>
        {most ? t.waterWarnMax : t.waterWarnHigh}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  presets: { gap: Space.s, paddingVertical: 6 },
  warning: { flexDirection: 'row', gap: Space.s, padding: 10, borderRadius: Radius.row },
  triangle: { marginTop: 3 },
  words: { flex: 1 },
});

/*
 * Offers a slider for a higher daily goal, with buttons to save or cancel, or a note that the
 * maximum is reached when the range leaves no room. The bounds come ready-made in `range`, and the
 * card only chooses a value within them and words the explanation. The choice is kept locally and
 * reaches the parent through `onSave` alone, so moving the slider changes nothing outside the
 * card.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AmountSlider } from '@/components/ui/AmountSlider';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Card, CardHeader } from '@/components/ui/Card';
import { Icon } from '@/components/ui/Icon';
import { WATER_BLUE, WATER_FILL } from '@/components/water/colors';
import { texts } from '@/components/water/texts';
import { fmt } from '@/constants/i18n';
import { Space, Status } from '@/constants/theme';
import { useLive } from '@/hooks/useLive';
import { useTexts } from '@/hooks/useTexts';
import { formatWeight, getWeightUnit, type WaterUnit } from '@/lib/settings/units';
import { formatWaterBig } from '@/lib/water/hydration';
import { GOAL_STEP_ML, type GoalRange } from '@/lib/water/page-math';

const SAVE = [WATER_FILL, WATER_FILL] as const;

interface Props {
  /**
   * The goal in force now, in ml. Saving stays disabled while the slider stands on exactly this
   * amount.
   */
  goal: number;
  /**
   * Only decides which hint stands beside the lower end of the slider.
   */
  drunk: number;
  range: GoalRange;
  unit: WaterUnit;
  /**
   * Passed to the save button while the parent is storing the goal.
   */
  busy: boolean;
  onSave: (ml: number) => void;
  onClose: () => void;
}

/** Raises the goal for today, up to a safe maximum. Needs a new `key` when the goal or the amount drunk changes. */
export function GoalCard({ goal, drunk, range, unit, busy, onSave, onClose }: Props) {
  const t = useTexts(texts);
  // The slider runs from `min` to `last`, while the text at its upper end names `max`. Keep the
  // two apart, since they are separate values. `byWeight` selects between the wording based on
  // body weight and the one for a heart limit.
  const { weight, min, max, byWeight, last, adjustable } = range;
  // Read only on mount. Without a new `key`, a value chosen for the old range would remain
  // although `min` has moved past it.
  const [value, setValue] = useState(min);
  const weightUnit = useLive(getWeightUnit, false);
  // Serves both as the values for the placeholders in the texts and as the labels at the ends of
  // the slider, so that the two name the same limits.
  const limits = {
    minLabel: formatWaterBig(min, unit),
    weight: String(weight),
    maxLabel: formatWaterBig(max, unit),
  };
  // Tells where the lower bound comes from. With 2300 ml drunk and a goal of 2000 ml it refers to
  // the amount drunk. If both are 2000 ml, it refers to the goal.
  const fromWhere = drunk > goal ? t.waterAdjustMinHint_drank : t.waterAdjustMinHint_goal;
  return (
    <Card>
      <CardHeader
        icon="sliders"
        title={t.waterAdjustTitle}
        info={{
          title: t.waterAdjustInfoTitle,
          body: fmt(byWeight ? t.waterAdjustInfoBody : t.heartLimit, limits),
          ctaLabel: 'OK',
        }}
      />
      {adjustable ? (
        <>
          <AppText size="figure" style={styles.value}>
            {formatWaterBig(value, unit)}
          </AppText>
          <AmountSlider
            value={value}
            min={min}
            max={last}
            step={GOAL_STEP_ML}
            onChange={setValue}
            label={t.waterDailyGoal}
            valueText={formatWaterBig(value, unit)}
            ends={[
              `${limits.minLabel} ${fromWhere}`,
              byWeight
                ? `${limits.maxLabel} (${formatWeight(weight, weightUnit)}${weightUnit}×4%)`
                : limits.maxLabel,
            ]}
            color={WATER_BLUE}
          />
          <View style={styles.buttons}>
            <Button
              kind="outline"
              label={t.waterLowAmountCancel}
              onPress={() => {
                // Puts the slider back first, so that a card that stays mounted while closed does
                // not reopen with the abandoned choice.
                setValue(min);
                onClose();
              }}
              style={styles.button}
            />
            <Button
              label={formatWaterBig(value, unit)}
              icon="check"
              colors={SAVE}
              disabled={value === goal}
              busy={busy}
              onPress={() => onSave(value)}
              style={styles.button}
            />
          </View>
        </>
      ) : (
        <View style={styles.most}>
          <Icon name="check-circle" size={22} color={Status.good} />
          <View style={styles.words}>
            <AppText weight="semiBold">{fmt(t.waterAdjustAtMax, { amount: limits.maxLabel })}</AppText>
            <AppText size="small" tone="muted">
              {byWeight
                ? fmt(t.waterAdjustAtMaxHint, { amount: formatWaterBig(goal, unit) })
                : fmt(t.heartLimit, limits)}
            </AppText>
          </View>
        </View>
      )}
    </Card>
  );
}

/**
 * Equal `flex` gives both buttons the same width, whatever the length of their labels.
 */
const styles = StyleSheet.create({
  value: { color: WATER_BLUE, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: Space.m },
  button: { flex: 1 },
  most: { flexDirection: 'row', alignItems: 'center', gap: Space.m },
  words: { flex: 1, gap: 2 },
});

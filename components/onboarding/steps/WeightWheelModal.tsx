import { StyleSheet, View } from 'react-native';

import { formerWeightTexts } from '@/components/onboarding/steps/health-texts';
import { AppText } from '@/components/ui/AppText';
import { PickerSheet } from '@/components/ui/PickerSheet';
import { numberItems, WheelPicker } from '@/components/ui/WheelPicker';
import { useTexts } from '@/hooks/useTexts';
import type { WeightUnit } from '@/lib/onboarding/answers';
import { fromDial, toDial } from '@/lib/onboarding/pregnancy-answers';

interface Props {
  visible: boolean;
  title: string;
  unit: WeightUnit;
  valueKg: number;
  onConfirm: (kg: number) => void;
  /** The sheet does not close itself: the parent sets `visible` to false, here and in `onConfirm`. */
  onClose: () => void;
}

const DIGITS = numberItems(0, 9);
/**
 * The wheels together show one number, in tenths of a kilogram or in pounds. `worth` is what one row adds to it. The
 * first wheel for kilograms goes up to 25, for 250 kg.
 */
const WHEELS = {
  kg: [
    { name: 'tens', worth: 100, items: numberItems(3, 25) },
    { name: 'ones', worth: 10, items: DIGITS },
    { name: 'tenths', worth: 1, items: DIGITS },
  ],
  lb: [
    { name: 'hundreds', worth: 100, items: numberItems(0, 5) },
    { name: 'tens', worth: 10, items: DIGITS },
    { name: 'ones', worth: 1, items: DIGITS },
  ],
} as const;

/** A sheet to choose a weight on three wheels. */
export function WeightWheelModal({ unit, valueKg, onConfirm, ...sheet }: Props) {
  const t = useTexts(formerWeightTexts);
  return (
    <PickerSheet
      {...sheet}
      value={toDial(valueKg, unit)}
      onConfirm={(dial) => onConfirm(fromDial(dial, unit))}
    >
      {(dial, turnTo) => (
        <View style={styles.wheels}>
          {WHEELS[unit].map(({ name, worth, items }) => {
            const digit = worth === 100 ? Math.floor(dial / 100) : Math.floor(dial / worth) % 10;
            return (
              <View key={name} style={styles.wheel}>
                {name === 'tenths' && <AppText size="title">.</AppText>}
                <WheelPicker
                  items={items}
                  selectedValue={digit}
                  onValueChange={(next) => turnTo(dial + (next - digit) * worth)}
                  width={60}
                  label={t[name]}
                />
              </View>
            );
          })}
          <AppText size="title" weight="regular" tone="muted">
            {unit}
          </AppText>
        </View>
      )}
    </PickerSheet>
  );
}

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 2 },
  wheel: { flexDirection: 'row', alignItems: 'center', gap: 2 },
});

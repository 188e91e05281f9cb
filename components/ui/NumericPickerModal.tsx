/*
 * Puts one wheel, with a unit beside it, into a sheet that has to be confirmed. `selectedValue` is
 * only the starting point: turning the wheel changes a choice held inside `PickerSheet`, and the
 * parent hears of it only through `onConfirm`.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { PickerSheet, type PickerSheetProps } from '@/components/ui/PickerSheet';
import { WheelPicker, type WheelItem } from '@/components/ui/WheelPicker';
import { Space } from '@/constants/theme';

interface Props<Value extends number | string> extends Omit<PickerSheetProps<Value>, 'value'> {
  /**
   * An empty string leaves out the text beside the wheel.
   */
  unit: string;
  items: readonly WheelItem<Value>[];
  selectedValue: Value;
}

/** One wheel in a sheet. Every opening starts from the parent's value. */
export function NumericPickerModal<Value extends number | string>(props: Props<Value>) {
  // What remains in `sheet` is `visible`, `onConfirm` and `onClose`, which `PickerSheet` handles
  // unchanged.
  const { title, unit, items, selectedValue, ...sheet } = props;
  return (
    <PickerSheet {...sheet} title={title} value={selectedValue}>
      {(value, choose) => (
        <View style={styles.wheel}>
          <WheelPicker items={items} selectedValue={value} onValueChange={choose} width={140} label={title} />
          {unit ? (
            <AppText size="title" weight="regular" tone="muted">
              {unit}
            </AppText>
          ) : null}
        </View>
      )}
    </PickerSheet>
  );
}

const styles = StyleSheet.create({
  wheel: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: Space.m },
});

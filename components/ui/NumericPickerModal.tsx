import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { GradientButton } from '@/components/ui/Button';
import { SheetBody } from '@/components/ui/SheetBody';
import { WheelPicker, type WheelItem } from '@/components/ui/WheelPicker';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props<Value extends number | string> {
  visible: boolean;
  title: string;
  unit: string;
  items: readonly WheelItem<Value>[];
  selectedValue: Value;
  onConfirm: (value: Value) => void;
  /** The sheet never hides itself: its owner does, here and in `onConfirm`. */
  onClose: () => void;
}

/** One wheel in a sheet. Every opening starts from the owner's value. */
export function NumericPickerModal<Value extends number | string>(props: Props<Value>) {
  const { visible, title, unit, items, selectedValue, onConfirm, onClose } = props;
  const colors = useColors();
  const t = useTexts();
  const [choice, setChoice] = useState(selectedValue);

  const opening = visible ? selectedValue : null;
  const [seen, setSeen] = useState<Value | null>(opening);
  if (seen !== opening) {
    setSeen(opening);
    if (opening !== null) setChoice(opening);
  }

  return (
    <BottomSheet visible={visible} onClose={onClose} label={title} dimOpacity={0.4} enableDrag={false}>
      <SheetBody title={title}>
        <View style={styles.wheel}>
          <WheelPicker
            items={items}
            selectedValue={choice}
            onValueChange={setChoice}
            width={140}
            label={title}
          />
          {unit ? <AppText style={[styles.unit, { color: colors.placeholder }]}>{unit}</AppText> : null}
        </View>
        <GradientButton label={t.confirm} onPress={() => onConfirm(choice)} style={styles.confirm} />
      </SheetBody>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  wheel: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12 },
  unit: { fontSize: 18 },
  confirm: { marginTop: 18 },
});

import { useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { BottomSheet } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { SheetBody } from '@/components/ui/SheetBody';
import { useLastShown } from '@/hooks/useLastShown';
import { useTexts } from '@/hooks/useTexts';

export interface PickerSheetProps<Value> {
  visible: boolean;
  title: string;
  value: Value;
  onConfirm: (value: Value) => void;
  /** The parent has to hide the sheet, both here and in `onConfirm`. */
  onClose: () => void;
}

interface Props<Value> extends PickerSheetProps<Value> {
  /** Renders the controls with which the value is chosen. */
  children: (value: Value, choose: (value: Value) => void) => ReactNode;
}

/** A sheet in which a value is chosen and then confirmed. Every opening starts from the parent's value. */
export function PickerSheet<Value extends number | string>(props: Props<Value>) {
  const { visible, onClose } = props;
  const shown = useLastShown(visible, props);
  return (
    <BottomSheet visible={visible} onClose={onClose} label={shown.title} dimOpacity={0.4} enableDrag={false}>
      <SheetBody title={shown.title}>
        <Choice key={shown.value} {...shown} />
      </SheetBody>
    </BottomSheet>
  );
}

function Choice<Value>({ value, onConfirm, children }: Props<Value>) {
  const t = useTexts();
  const [choice, setChoice] = useState(value);
  return (
    <>
      {children(choice, setChoice)}
      <Button label={t.confirm} onPress={() => onConfirm(choice)} style={styles.confirm} />
    </>
  );
}

const styles = StyleSheet.create({ confirm: { marginTop: 18 } });

import { useEffect, useRef, useState } from 'react';
import { StyleSheet, type TextInput } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { SheetBody } from '@/components/ui/SheetBody';
import { TextField } from '@/components/ui/TextField';
import { useLastShown } from '@/hooks/useLastShown';
import { corrected, dismissKeyboard } from '@/lib/platform/keyboard';
import { clampUnits } from '@/lib/utils/text-width';

interface Props {
  visible: boolean;
  title: string;
  message?: string;
  initialValue?: string;
  placeholder: string;
  confirmLabel: string;
  /** Length limit in display units, of which a Chinese character takes 2. No limit if 0 or undefined. */
  maxUnits?: number;
  /** Called right before `onClose`. */
  onConfirm: (text: string) => void;
  onClose: () => void;
}

/** Edits one line of text. Every opening starts from the parent's value. */
export function TextInputSheet(props: Props) {
  const { visible, onClose } = props;
  const shown = useLastShown(visible, props);
  const close = () => {
    dismissKeyboard();
    onClose();
  };
  return (
    <BottomSheet visible={visible} onClose={close} label={shown.title} avoidKeyboard>
      <SheetBody title={shown.title}>
        <Entry key={shown.initialValue} {...shown} />
      </SheetBody>
    </BottomSheet>
  );
}

function Entry({
  title,
  message,
  initialValue = '',
  placeholder,
  confirmLabel,
  maxUnits,
  onConfirm,
  onClose,
}: Props) {
  const input = useRef<TextInput>(null);
  const [text, setText] = useState(initialValue);

  useEffect(() => {
    // Waits until the sheet has slid in. An earlier focus would open the keyboard, which moves the sheet, too.
    const timer = setTimeout(() => input.current?.focus(), 350);
    return () => clearTimeout(timer);
  }, []);

  const confirm = () => {
    dismissKeyboard();
    onConfirm(text.trim());
    onClose();
  };
  return (
    <>
      {message ? (
        <AppText size="small" tone="muted" style={styles.message}>
          {message}
        </AppText>
      ) : null}
      <TextField
        ref={input}
        aria-label={title}
        placeholder={placeholder}
        value={text}
        {...corrected((next) => (maxUnits ? clampUnits(next, maxUnits) : next), setText)}
        onSubmitEditing={confirm}
        returnKeyType="done"
      />
      <Button label={confirmLabel} onPress={confirm} style={styles.confirm} />
    </>
  );
}

const styles = StyleSheet.create({
  // Moves the message closer to the title.
  message: { textAlign: 'center', marginTop: -8, marginBottom: 14 },
  confirm: { marginTop: 14 },
});

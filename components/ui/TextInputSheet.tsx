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
  /** Limit in display width: a Chinese character counts 2. 0 or nothing: no limit. */
  maxUnits?: number;
  /** Followed by `onClose`. */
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
    // Focus during the slide-in would let the keyboard push at a moving sheet.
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
  // Closer to the title than the field would be.
  message: { textAlign: 'center', marginTop: -8, marginBottom: 14 },
  confirm: { marginTop: 14 },
});

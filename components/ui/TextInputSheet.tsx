import { useEffect, useRef, useState } from 'react';
import { StyleSheet, type TextInput } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { SheetBody } from '@/components/ui/SheetBody';
import { TextField } from '@/components/ui/TextField';
import { AppFonts } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';
import { dismissKeyboard } from '@/lib/platform/keyboard';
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

/** Edits one line of text. Every opening starts from the owner's value. */
export function TextInputSheet(props: Props) {
  const {
    visible,
    title,
    message,
    initialValue = '',
    placeholder,
    confirmLabel,
    maxUnits,
    onConfirm,
    onClose,
  } = props;
  const colors = useColors();
  const input = useRef<TextInput>(null);
  const [text, setText] = useState(initialValue);

  const opening = visible ? initialValue : null;
  const [seen, setSeen] = useState(opening);
  if (seen !== opening) {
    setSeen(opening);
    if (opening !== null) setText(opening);
  }

  useEffect(() => {
    if (!visible) return;
    // Focus during the slide-in would let the keyboard push at a moving sheet.
    const timer = setTimeout(() => input.current?.focus(), 350);
    return () => clearTimeout(timer);
  }, [visible]);

  const close = () => {
    dismissKeyboard();
    onClose();
  };
  const confirm = () => {
    dismissKeyboard();
    onConfirm(text.trim());
    onClose();
  };

  return (
    <BottomSheet visible={visible} onClose={close} label={title} avoidKeyboard>
      <SheetBody>
        <AppText
          role="heading"
          style={[styles.title, { color: colors.text, marginBottom: message ? 6 : 14 }]}
        >
          {title}
        </AppText>
        {message ? (
          <AppText style={[styles.message, { color: colors.placeholder }]}>{message}</AppText>
        ) : null}
        <TextField
          ref={input}
          aria-label={title}
          placeholder={placeholder}
          value={text}
          onChangeText={(next) => setText(maxUnits ? clampUnits(next, maxUnits) : next)}
          onSubmitEditing={confirm}
          returnKeyType="done"
        />
        <Button label={confirmLabel} onPress={confirm} labelStyle={styles.bold} style={styles.confirm} />
      </SheetBody>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: 17, fontFamily: AppFonts.bold, textAlign: 'center' },
  message: { fontSize: 13, textAlign: 'center', marginBottom: 14 },
  bold: { fontFamily: AppFonts.bold },
  confirm: { marginTop: 14 },
});

import { useEffect, useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';

import { Hint } from '@/components/auth/Hint';
import { VoiceCallRow } from '@/components/auth/VoiceCallRow';
import { codeFieldProps } from '@/components/auth/field-props';
import { texts } from '@/components/auth/texts';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { SheetBody } from '@/components/ui/SheetBody';
import { TextField } from '@/components/ui/TextField';
import { Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useVoiceOtp, voiceTexts } from '@/hooks/useVoiceOtp';
import { CODE_LENGTH, codeDigits } from '@/lib/auth/code-digits';
import type { IdentityType } from '@/lib/auth/types';
import { dismissKeyboard } from '@/lib/platform/keyboard';

/** Shared parts of the sheets for binding and unbinding an e-mail address or phone number. */

export interface IdentitySheetProps {
  visible: boolean;
  type: IdentityType;
  onClose: () => void;
  /** Called with a message for the user, right before `onClose`. */
  onSuccess: (message: string) => void;
}

interface FrameProps {
  visible: boolean;
  title: string;
  onClose: () => void;
  /** Mounted only while the sheet is open. */
  children: ReactNode;
}

export function IdentitySheet({ visible, title, onClose, children }: FrameProps) {
  const close = () => {
    dismissKeyboard();
    onClose();
  };
  return (
    <BottomSheet visible={visible} onClose={close} label={title} enableDrag={false} avoidKeyboard>
      <SheetBody title={title}>
        <View style={styles.content}>{children}</View>
      </SheetBody>
    </BottomSheet>
  );
}

/**
 * Wraps `onClose` for use after a request. The wrapper does nothing once this sheet or screen is closed, because
 * another one may be open by then.
 */
export function useCloseIfOpen(onClose: () => void): () => void {
  const open = useRef(false);
  useEffect(() => {
    open.current = true;
    return () => {
      open.current = false;
    };
  }, []);
  return () => {
    if (open.current) onClose();
  };
}

/** Runs one request at a time and keeps the text of its failure. */
export function useRequest() {
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  /** `request` resolves to null on success, or to a text that tells the user why it failed. */
  const run = async (request: () => Promise<string | null>) => {
    if (busy) return;
    setError(null);
    setBusy(true);
    const failure = await request();
    setBusy(false);
    setError(failure);
  };
  return { busy, error, run };
}

interface CodeStepProps {
  hint: string;
  action: string;
  /** Makes the button red. */
  danger?: boolean;
  busy: boolean;
  error: string | null;
  /**
   * Resolves to true if the code was wrong, which empties the field. After any other failure the same code can be sent
   * again.
   */
  onSubmit: (code: string) => Promise<boolean>;
  /** The number for a voice call with the code. Null if the code was sent by e-mail. */
  phone: string | null;
}

/** The last step of both sheets: the user proves with a code that the address or number is theirs. */
export function CodeStep({ hint, action, danger, busy, error, onSubmit, phone }: CodeStepProps) {
  const t = useTexts(texts);
  const [code, setCode] = useState('');
  const field = useRef<TextInput>(null);
  const voice = useVoiceOtp(phone, useLanguage(), voiceTexts(t));
  const complete = code.length === CODE_LENGTH;
  const submit = async () => {
    if (busy || !complete) return;
    dismissKeyboard();
    if (await onSubmit(code)) setCode('');
  };
  return (
    <>
      <Hint>{hint}</Hint>
      <TextField
        ref={field}
        autoFocus
        {...codeFieldProps}
        aria-label={t.sixDigitCode}
        placeholder="••••••"
        error={error}
        value={code}
        onChangeText={(text) => {
          setCode(codeDigits(text, code));
          if (text) voice.dismissVoiceBanner();
        }}
        onSubmitEditing={() => void submit()}
        inputStyle={styles.code}
      />
      <Button
        kind={danger ? 'danger' : 'main'}
        label={action}
        busy={busy}
        disabled={!busy && !complete}
        onPress={() => void submit()}
      />
      {phone && <VoiceCallRow voice={voice} onCall={() => field.current?.focus()} />}
    </>
  );
}

const styles = StyleSheet.create({
  content: { gap: Space.m },
  code: { fontSize: 22, letterSpacing: 10, textAlign: 'center' },
});

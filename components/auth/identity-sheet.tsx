import { useEffect, useRef, useState, type ReactNode } from 'react';
import { StyleSheet, type TextInput } from 'react-native';

import { VoiceCallRow } from '@/components/auth/VoiceCallRow';
import { codeEntry } from '@/components/auth/entry-kinds';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { SheetBody } from '@/components/ui/SheetBody';
import { TextField } from '@/components/ui/TextField';
import type { I18nTable } from '@/constants/i18n';
import { Colors, type Palette } from '@/constants/theme';
import { useLocale } from '@/hooks/useLocale';
import type { VoiceOtp } from '@/hooks/useVoiceOtp';
import { CODE_LENGTH, codeDigits } from '@/lib/auth/code-digits';
import { dismissKeyboard } from '@/lib/platform/keyboard';

/** What the sheets that bind and unbind an address or number have in common. */

export type SheetColors = Pick<Palette, 'background' | 'card' | 'text' | 'placeholder' | 'border' | 'tint'>;

export interface IdentitySheetProps {
  visible: boolean;
  type: 'email' | 'phone';
  colors: SheetColors;
  /** "en", or Chinese. */
  locale: string;
  onClose: () => void;
  /** With the text that tells of it. `onClose` follows. */
  onSuccess: (message: string) => void;
}

export function IdentitySheet(props: {
  visible: boolean;
  title: string;
  colors: SheetColors;
  onClose: () => void;
  /** Made anew for each opening, so that it starts from nothing. */
  children: ReactNode;
}) {
  const { visible, title, colors, onClose, children } = props;
  const close = () => {
    dismissKeyboard();
    onClose();
  };
  return (
    <BottomSheet visible={visible} onClose={close} label={title} enableDrag={false} avoidKeyboard>
      <SheetBody title={title} style={[styles.body, { backgroundColor: colors.background }]}>
        {children}
      </SheetBody>
    </BottomSheet>
  );
}

/** Closes this sheet after a success, and never another one that its owner has opened in the meantime. */
export function useCloseOwn(onClose: () => void): () => void {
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

/** What a step asks of the server: one request at a time, and what went wrong with the last. */
export function useAttempt() {
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  /** `work` returns the text of its failure. */
  const attempt = async (work: () => Promise<string | null>) => {
    if (busy) return;
    setError(null);
    setBusy(true);
    const failure = await work();
    setBusy(false);
    setError(failure);
  };
  return { busy, error, setError, attempt };
}

export function SheetText({ color, small, children }: { color: string; small?: boolean; children: string }) {
  return <AppText style={[small ? styles.small : styles.text, { color }]}>{children}</AppText>;
}

export function SheetError({ children }: { children: string | null }) {
  return (
    <AppText role="alert" style={[styles.error, !children && styles.none]}>
      {children}
    </AppText>
  );
}

/** Proves who owns the address or number: both sheets end with this step. */
export function CodeStep(props: {
  hint: string;
  action: string;
  /** Red, for what is taken away. */
  danger?: boolean;
  busy: boolean;
  error: string | null;
  code: string;
  setCode: (code: string) => void;
  onSubmit: () => void;
  colors: SheetColors;
  t: I18nTable;
  /** Only for numbers. */
  voice: VoiceOtp | null;
}) {
  const { hint, action, danger, busy, error, code, setCode, onSubmit, colors, t, voice } = props;
  const zh = useLocale() === 'zh';
  const field = useRef<TextInput>(null);
  const complete = code.length === CODE_LENGTH;
  const submit = () => {
    if (busy || !complete) return;
    dismissKeyboard();
    onSubmit();
  };
  return (
    <>
      <SheetText color={colors.text}>{hint}</SheetText>
      <TextField
        ref={field}
        autoFocus
        {...codeEntry(zh)}
        placeholder="••••••"
        value={code}
        onChangeText={(text) => {
          setCode(codeDigits(text, code));
          if (text) voice?.dismissVoiceBanner();
        }}
        onSubmitEditing={submit}
        inputStyle={styles.code}
      />
      <SheetError>{error}</SheetError>
      <Button
        kind={danger ? 'danger' : 'main'}
        label={action}
        busy={busy}
        disabled={!busy && !complete}
        onPress={submit}
      />
      {voice && <VoiceCallRow voice={voice} t={t} tint={colors.tint} onCall={() => field.current?.focus()} />}
    </>
  );
}

const styles = StyleSheet.create({
  body: { gap: 12 },
  text: { fontSize: 14, lineHeight: 21, textAlign: 'center' },
  small: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
  error: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: Colors.light.error },
  none: { display: 'none' },
  code: { fontSize: 22, letterSpacing: 10, textAlign: 'center' },
});

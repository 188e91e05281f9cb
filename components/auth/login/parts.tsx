import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { MessageBanner } from '@/components/auth/MessageBanner';
import type { Login } from '@/components/auth/login/useLogin';
import { Button } from '@/components/ui/Button';
import { FitText } from '@/components/ui/FitText';
import { useTexts } from '@/hooks/useTexts';

/** Shared parts of the views on the sign-in screen. */

export function Title({ children }: { children: string }) {
  return (
    <FitText role="heading" aria-level={2} size="headline" minimumFontScale={0.55} style={styles.title}>
      {children}
    </FitText>
  );
}

/**
 * The error of the last request. While the next request runs, the banner is invisible but keeps its space, so that the
 * button below does not move under the finger.
 */
export function ErrorBanner({ login: { error, busy } }: { login: Login }) {
  const [last, setLast] = useState<string | null>(null);
  const kept = error ?? (busy ? last : null);
  if (kept !== last) setLast(kept);
  if (!kept) return null;
  return error ? (
    <MessageBanner message={error} />
  ) : (
    <View aria-hidden style={styles.hidden}>
      <MessageBanner message={kept} />
    </View>
  );
}

interface MainButtonProps {
  label: string;
  /** While busy, the button takes no presses and asks the user to wait. */
  busy: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/** The button for the main step of a view. */
export function MainButton({ label, busy, disabled, onPress }: MainButtonProps) {
  const t = useTexts();
  return (
    <Button label={busy ? t.pleaseWait : label} busy={busy} disabled={disabled && !busy} onPress={onPress} />
  );
}

const styles = StyleSheet.create({
  title: { textAlign: 'center' },
  hidden: { opacity: 0 },
});

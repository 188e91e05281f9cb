/*
 * Shows a round button that opens a dialog, and calls `onSend` only after the user confirms there.
 * One flag, `asks`, opens either of two dialogs, and the user's email address decides which: with
 * an address it asks for confirmation, without one it only explains and can be closed. The sending
 * and the countdown belong to the parent, which passes `canSend` and `cooldown` down.
 */
import type { User } from '@supabase/supabase-js';
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { RavoColors } from '@/components/ravo/look';
import { texts } from '@/components/ravo/texts';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { InfoModal } from '@/components/ui/InfoModal';
import { useTexts } from '@/hooks/useTexts';

interface Props {
  user: User | null;
  /** Whether there is anything to send yet. */
  canSend: boolean;
  /** Seconds until the transcript can be sent again. */
  cooldown: number;
  onSend: () => void;
}

/** Mails the conversation to the user after a confirmation. */
export function TranscriptMail({ user, canSend, cooldown, onSend }: Props) {
  const t = useTexts(texts);
  const email = user?.email;
  // Picks the explanation when there is no address. For a missing user this is undefined, which
  // leads to the general text.
  const signedInWithApple = user?.identities?.some(({ provider }) => provider === 'apple');
  const [asks, setAsks] = useState(false);
  const close = () => setAsks(false);
  // Both cases disable the button, but they look different. With a cooldown of 30 it shows "30"
  // instead of the envelope, and it is dimmed only when there is nothing to send.
  const off = !canSend || cooldown > 0;
  // Addresses at this domain are forwarding addresses from Apple's Hide My Email. They get an
  // extra warning in the dialog, but sending stays possible. Lower case makes the comparison
  // ignore how the address is written.
  const relayed = email?.toLowerCase().endsWith('@privaterelay.appleid.com');
  return (
    <>
      <Pressable
        role="button"
        aria-label={t.ravoEmailTranscript}
        aria-disabled={off}
        disabled={off}
        onPress={() => setAsks(true)}
        style={[styles.button, !canSend && styles.off]}
      >
        {cooldown > 0 ? (
          <AppText weight="semiBold" style={styles.seconds}>
            {cooldown}
          </AppText>
        ) : (
          <Icon name="envelope-o" size={17} color={RavoColors.text} />
        )}
      </Pressable>
      {email ? (
        <InfoModal
          visible={asks}
          icon="envelope-o"
          title={t.ravoEmailConfirmTitle}
          body={`${t.ravoEmailConfirmBody}\n\n${email}`}
          sub={t.ravoEmailConfirmSub}
          warn={relayed ? t.ravoEmailRelayWarn : undefined}
          confirmLabel={t.ravoEmailConfirmSend}
          cancelLabel={t.ravoEmailCancel}
          onConfirm={() => {
            // Closes the dialog before sending, so it does not stay open while the mail is on its
            // way.
            close();
            onSend();
          }}
          onClose={close}
        />
      ) : (
        <InfoModal
          visible={asks}
          icon="envelope-o"
          title={t.ravoEmailNoEmailTitle}
          body={signedInWithApple ? t.ravoEmailNoEmailBody : t.noEmail}
          sub={t.ravoEmailNoEmailSub}
          ctaLabel={t.gotIt}
          onClose={close}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 44,
    height: 44,
    borderRadius: 22,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderColor: RavoColors.glassBorder,
    backgroundColor: RavoColors.glass,
  },
  off: { opacity: 0.4 },
  seconds: { fontSize: 14, lineHeight: 20, fontVariant: ['tabular-nums'] },
});

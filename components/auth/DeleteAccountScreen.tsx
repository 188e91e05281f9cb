/*
 * Asks the user to type their e-mail address, or a fixed word if the account has no usable
 * address, and then requests the deletion. The result decides what follows: 'deleted' leaves the
 * account, 'mailed' swaps the form for DeletionMailed, and 'failed' shows a dialog and keeps the
 * form. The typed text lives here, so it is still there when the user returns from the mail page.
 * The button that keeps the account appears in both views and cancels a possible request on the
 * server before going back.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { DeletionMailed } from '@/components/auth/DeletionMailed';
import { useCloseIfOpen } from '@/components/auth/identity-sheet';
import { texts } from '@/components/auth/texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Card, CardHeader } from '@/components/ui/Card';
import { Icon, type IconName } from '@/components/ui/Icon';
import { Screen } from '@/components/ui/Screen';
import { TextField } from '@/components/ui/TextField';
import { fmt } from '@/constants/i18n';
import { Space } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useGoBack } from '@/hooks/useGoBack';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { cancelDeletionOnServer } from '@/lib/auth/deletion';
import {
  CONFIRMATION_WORD,
  isDeletionConfirmed,
  isUsableEmail,
  leaveDeletedAccount,
  requestDeletion,
} from '@/lib/auth/deletion-request';
import { alert } from '@/lib/platform/dialog';

/** Explains what deleting the account means and requests it once the user has typed the confirmation. */
export function DeleteAccountScreen() {
  const { user, profile, refreshProfile } = useAuthContext();
  const language = useLanguage();
  const t = useTexts(texts);
  const colors = useColors();
  const goBack = useCloseIfOpen(useGoBack());
  const [typed, setTyped] = useState('');
  const [error, setError] = useState('');
  const submission = useOneAtATime();
  // Separate from submission so that each button shows its own progress. Each one also disables
  // the other button, which keeps a request and its cancellation from overlapping.
  const cancellation = useOneAtATime();
  /**
   * Whether the deletion was requested. Stays true after a failure, because the server may have received the request.
   */
  const [requested, setRequested] = useState(false);
  // Only selects the view. Returning to the form sets it to false but leaves requested true, so
  // keeping the account still cancels on the server.
  const [mailed, setMailed] = useState(false);

  const email = user?.email ?? '';
  const byMail = isUsableEmail(email);
  const word = CONFIRMATION_WORD[language];
  // Keeps the label, hint, placeholder and error text in line with each other. The comparison
  // itself happens in isDeletionConfirmed, which gets the address and the language, so both places
  // must expect the same input.
  const confirmation = byMail
    ? {
        wanted: email,
        label: t.deleteAccountEmailLabel,
        hint: t.deleteAccountEmailHint,
        mismatch: t.deleteAccountEmailMismatch,
      }
    : {
        wanted: word,
        label: fmt(t.typeWord, { word }),
        hint: fmt(t.typeWordHint, { word }),
        mismatch: fmt(t.typeWordMismatch, { word }),
      };

  const submit = async () => {
    // A mismatch ends here, before requested is set, so a wrong entry alone gives keepAccount
    // nothing to cancel.
    if (!isDeletionConfirmed(typed, email, language)) return setError(confirmation.mismatch);
    setError('');
    // Set before the request rather than after it, so that it also holds if the call throws or its
    // answer is lost.
    setRequested(true);
    const result = await requestDeletion(language);
    if (result === 'deleted') {
      // The dialog is not awaited, so leaving the account does not wait for the user to close it.
      void alert(t.accountDeleted, t.accountDeletedDesc);
      await leaveDeletedAccount();
    }
    if (result === 'failed') void alert(t.submissionFailed, t.checkNetwork);
    if (result === 'mailed') {
      // Runs in the background and ignores a failure, because the mail page depends only on the
      // mailed flag.
      refreshProfile().catch(() => null);
      setMailed(true);
    }
  };

  const keepAccount = async () => {
    // The profile covers a request from an earlier visit, when requested has started as false
    // again. If neither is set, the server is not called and the screen just closes.
    if (requested || profile?.deletion_requested_at) {
      const isTakenBack = await cancelDeletionOnServer();
      // If the deletion could not be cancelled, the fresh profile shows whether the account has been deleted in the
      // meantime.
      refreshProfile().catch(() => null);
      // Stays on the screen after a failure, so that the user can try again.
      if (!isTakenBack) return void alert(t.cancellationFailed, t.cancellationFailedDesc);
    }
    goBack();
  };
  // Built once for both views. Its progress lives in cancellation, outside the button, so it does
  // not depend on which view shows it.
  const keepButton = (
    <Button
      kind="plain"
      label={t.keepAccount}
      busy={cancellation.busy}
      disabled={submission.busy}
      onPress={() => void cancellation.run(keepAccount)}
    />
  );

  // The delete button needs some text: three spaces trim to an empty string and disable it, while
  // a wrong word leaves it enabled and gets its error on pressing. During a submission the text no
  // longer matters, so the button shows progress instead of looking disabled.
  return (
    <Screen title={t.deleteAccountPageTitle} titleTone="error">
      {mailed ? (
        <DeletionMailed email={email} onAgain={() => setMailed(false)}>
          {keepButton}
        </DeletionMailed>
      ) : (
        <>
          <Icon name="exclamation-triangle" size={44} color={colors.error} style={styles.warning} />
          {byMail ? (
            <Fact icon="envelope-o" title={t.mailConfirms} text={t.mailConfirmsDesc} />
          ) : (
            <Fact icon="check-circle-o" title={t.appConfirms} text={t.appConfirmsDesc} />
          )}
          <Fact
            icon="clock-o"
            title={t.deleteAccountGraceTitle}
            text={byMail ? t.graceAfterMail : t.graceAfterSubmit}
          />
          <Fact icon="trash-o" title={t.deleteAccountPermanentTitle} text={t.deleteAccountPermanentDesc} />
          <TextField
            label={confirmation.label}
            hint={confirmation.hint}
            error={error}
            placeholder={confirmation.wanted}
            keyboardType={byMail ? 'email-address' : 'default'}
            autoCapitalize="none"
            autoCorrect={false}
            autoComplete="off"
            value={typed}
            onChangeText={(text) => {
              setTyped(text);
              // Removes the error at the first change. The text is not checked again until the
              // next submission.
              setError('');
            }}
            style={styles.confirmation}
          />
          <Button
            kind="danger"
            label={t.deleteAccountBtn}
            busy={submission.busy}
            disabled={cancellation.busy || (!submission.busy && typed.trim() === '')}
            onPress={() => void submission.run(submit)}
          />
          {keepButton}
        </>
      )}
    </Screen>
  );
}

function Fact({ icon, title, text }: { icon: IconName; title: string; text: string }) {
  const { error } = useColors();
  return (
    <Card style={styles.fact}>
      <CardHeader icon={<Icon name={icon} color={error} />} title={title} />
      <AppText size="small" tone="muted">
        {text}
      </AppText>
    </Card>
  );
}

const styles = StyleSheet.create({
  warning: { alignSelf: 'center', marginVertical: Space.s },
  fact: { gap: Space.s },
  confirmation: { marginVertical: Space.m },
});

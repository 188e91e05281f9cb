/*
 * Looks for an open invitation from a clinic and lets the user accept or decline it in a dialog.
 * The outer component owns the request and repeats the check on certain events, while the inner
 * one sends the answer and shows what went wrong. Both sides meet in `close`: it removes the
 * request and makes any check still under way worthless. An accepted invitation also reloads the
 * profile.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ClinicLogo } from '@/components/clinic/ClinicLogo';
import { texts } from '@/components/clinic/texts';
import { AppText } from '@/components/ui/AppText';
import { type DialogAction, DialogCard } from '@/components/ui/DialogCard';
import { Live } from '@/components/ui/Live';
import { fade, Radius, Space } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useSplashDone } from '@/hooks/useScreensVisible';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { useTourBlocker } from '@/hooks/useTourBlocker';
import { answerInvitation, type ClaimRequest, nextInvitation } from '@/lib/clinic/invitation';
import type { Outcome } from '@/lib/clinic/messages';
import { brandColor, pickIntro } from '@/lib/clinic/tenant';
import { onForeground } from '@/lib/platform/app-state';
import { APP_EVENT_CLINIC_NOTICE_ACKED, onAppEvent } from '@/lib/tab-events';
import { createLatest } from '@/lib/utils/latest';
import { readableOn } from '@/lib/utils/readable';

/**
 * Shows a clinic's invitation. If it is closed without an answer, it appears again when the user returns to the app.
 */
export function ClinicClaimCard() {
  const [request, setRequest] = useState<ClaimRequest | null>(null);
  // Passing the function itself lets React call it once, so all renders and checks share one
  // object.
  const [checks] = useState(createLatest);
  const splashDone = useSplashDone();
  // The blocker depends on the request alone, so it is already set while the invitation still
  // waits for the splash screen.
  useTourBlocker('clinicClaim', request !== null);

  useEffect(() => {
    const check = async () => {
      // Begun before the wait, so that a newer check or a cancel in the meantime makes `isCurrent`
      // false and the late result is dropped. A result of null does count: it removes the card.
      const run = checks.begin();
      const next = await nextInvitation();
      // When the request failed, an open invitation stays. Closing it would look as if it had been answered.
      if (next !== undefined && run.isCurrent()) setRequest(next);
    };
    void check();
    // Cancelling is part of the cleanup, so a check that ends after unmounting sets no state.
    const stops = [
      onForeground(() => void check()),
      onAppEvent(APP_EVENT_CLINIC_NOTICE_ACKED, () => void check()),
      checks.cancel,
    ];
    return () => stops.forEach((stop) => stop());
  }, [checks]);

  const close = () => {
    // A check that started before the user's answer would show the invitation again.
    checks.cancel();
    setRequest(null);
  };
  // The key gives a different invitation a fresh dialog, without the error of the one before. A
  // repeated check that finds the same id keeps the dialog's state.
  return request && splashDone && <Invitation key={request.id} request={request} onClose={close} />;
}

function Invitation({ request, onClose }: { request: ClaimRequest; onClose: () => void }) {
  const { tenant, message } = request;
  const t = useTexts(texts);
  const colors = useColors();
  const intro = pickIntro(useLanguage(), tenant.intro, tenant.intro_en);
  const brand = brandColor(tenant.brand_color);
  const { refreshProfile } = useAuthContext();
  const { busy, run } = useOneAtATime();
  const [outcome, setOutcome] = useState<Outcome>('sent');

  // Both buttons go through `run`, whose `busy` also disables declining and keeps the cross from
  // closing the dialog during a request.
  const answer = (accept: boolean) =>
    void run(async () => {
      // Clears the error of an earlier try while the new one runs.
      setOutcome('sent');
      const result = await answerInvitation(request, accept);
      // Declining an invitation that no longer exists needs no error message.
      if (result === 'failed' || (result === 'gone' && accept)) return setOutcome(result);
      // The profile now names the clinic. If this refresh fails, the next load updates it.
      if (accept) void refreshProfile().catch(() => {});
      onClose();
    });

  // Once the invitation is gone, another answer is pointless, so closing is all that remains.
  // After 'failed' both answers stay, so that the user can try again.
  const actions: DialogAction[] =
    outcome === 'gone'
      ? [{ label: t.close, kind: 'main', onPress: onClose }]
      : [
          { label: t.claimDecline, kind: 'cancel', disabled: busy, onPress: () => answer(false) },
          { label: t.claimAccept, kind: 'main', busy, onPress: () => answer(true) },
        ];

  return (
    <DialogCard
      visible
      asks
      cross
      onClose={() => !busy && onClose()}
      icon={<ClinicLogo clinic={tenant} size={48} />}
      title={tenant.name}
      actions={actions}
      field={
        outcome !== 'sent' && (
          <Live urgent>
            <AppText size="small" tone="error">
              {outcome === 'gone' ? t.invitationGone : t.notSent}
            </AppText>
          </Live>
        )
      }
    >
      <AppText weight="semiBold" style={{ color: readableOn(colors.card, brand) }}>
        {t.claimInviteTitle}
      </AppText>
      {message && (
        <View style={[styles.message, { backgroundColor: fade(brand, 0.12) }]}>
          <AppText size="body">{message}</AppText>
        </View>
      )}
      {intro && (
        <AppText size="small" tone="muted" numberOfLines={4} style={styles.wide}>
          {intro}
        </AppText>
      )}
      <AppText size="caption" tone="muted" style={styles.wide}>
        {t.claimNote}
      </AppText>
    </DialogCard>
  );
}

const styles = StyleSheet.create({
  wide: { alignSelf: 'stretch' },
  message: { alignSelf: 'stretch', padding: Space.m, borderRadius: Radius.row },
});

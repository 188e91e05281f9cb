import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { TermsModal } from '@/components/legal/TermsModal';
import { texts } from '@/components/legal/texts';
import { TopNoticeBanner } from '@/components/overlays/TopNoticeBanner';
import { useAuthContext } from '@/hooks/useAuth';
import { useOnTabs } from '@/hooks/useOnTabs';
import { useScreensVisible, useSplashDone } from '@/hooks/useScreensVisible';
import { textsIn, useLanguage } from '@/hooks/useTexts';
import { useBannerWanted, useTopNotice } from '@/hooks/useTopNotice';
import { useTourBlocker } from '@/hooks/useTourBlocker';
import { loadPendingConsent, type PendingConsent } from '@/lib/auth/pending-consent';
import { kv } from '@/lib/kv';
import { onForeground } from '@/lib/platform/app-state';
import { createStore, useStore } from '@/lib/utils/store';

/** "1" after the user has postponed the answer. From then on a banner takes the place of the dialog. */
const LIMITED_KEY = 'legal_limited_mode';

/** The id of the user who closed the banner. The next start of the app shows it again. */
const reminderClosedFor = createStore<string | null>(null);

/** Asks a signed-in user to agree to the current terms and privacy policy. */
export function TermsGate() {
  const { session, profile } = useAuthContext();
  const userId = session?.user.id;
  if (!userId) return null;
  // The key resets the state for the next user.
  return <Consent key={userId} userId={userId} onboarded={Boolean(profile?.onboarding_completed_at)} />;
}

function Consent({ userId, onboarded }: { userId: string; onboarded: boolean }) {
  const { signOut } = useAuthContext();
  const language = useLanguage();
  const onTabs = useOnTabs();
  const visible = useScreensVisible() && onTabs;
  const splashDone = useSplashDone();

  const [consent, setConsent] = useState<PendingConsent | null>(null);
  const [asking, setAsking] = useState(false);
  const [limited, setLimited] = useState(false);
  const closed = useStore(reminderClosedFor) === userId;

  const checked = useRef(false);
  const check = useEffectEvent(() => {
    if (!onboarded || !onTabs || checked.current) return;
    checked.current = true;
    void loadPendingConsent(userId, language).then((pending) => {
      // `pending` is undefined after a failed request. The user may have agreed already, so they are not asked now. The
      // next return to the tabs or the app tries again.
      if (pending === undefined) checked.current = false;
      if (!pending) return;
      const remindOnly = kv.get(LIMITED_KEY) === '1' && pending.disagreeAction === 'limited';
      setConsent(pending);
      setLimited(remindOnly);
      setAsking(!remindOnly);
    });
  });
  useEffect(() => {
    check();
    return onForeground(check);
  }, [onboarded, onTabs]);

  const close = () => reminderClosedFor.set(userId);
  const question = splashDone && onTabs && asking ? consent : null;
  const reminded = useTopNotice('terms', limited && consent !== null && visible && !closed, close);
  useBannerWanted('termsSheet', question !== null);
  useTourBlocker('legal', question !== null || limited);

  if (question) {
    return (
      <TermsModal
        {...question}
        userId={userId}
        onAccepted={() => {
          kv.remove(LIMITED_KEY);
          setAsking(false);
          setLimited(false);
        }}
        onDisagree={() => {
          if (question.disagreeAction === 'block') return signOut();
          kv.set(LIMITED_KEY, '1');
          setAsking(false);
          setLimited(true);
        }}
      />
    );
  }
  if (!reminded || !consent) return null;
  const t = textsIn(consent.locale, texts);
  return (
    <TopNoticeBanner
      text={t.reminder}
      ctaLabel={t.review}
      onCta={() => setAsking(true)}
      closeLabel={t.close}
      onClose={close}
    />
  );
}

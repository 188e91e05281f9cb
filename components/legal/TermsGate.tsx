import { useEffect, useRef, useState } from 'react';

import { TermsModal } from '@/components/legal/TermsModal';
import { TopNoticeBanner } from '@/components/overlays/TopNoticeBanner';
import { useAuthContext } from '@/hooks/useAuth';
import { useInView } from '@/hooks/useInView';
import { useOnTabs } from '@/hooks/useOnTabs';
import { useBannerWanted, useTopNotice } from '@/hooks/useTopNotice';
import { useTourBlocker } from '@/hooks/useTourBlocker';
import { loadPendingConsent, type PendingConsent } from '@/lib/auth/pending-consent';
import { kv } from '@/lib/kv';
import { getQuickLocale } from '@/lib/settings/locale';
import { createStore, useStore } from '@/lib/utils/store';

/** "1" after the user put off terms that allow it: from then on a banner reminds them in place of the sheet. */
const LIMITED_KEY = 'legal_limited_mode';

/** Whose reminder was closed: it comes back with the next start of the app. */
const reminderClosedFor = createStore<string | null>(null);

/** Lies over the app and asks a signed-in user to agree to the current terms and privacy policy. */
export function TermsGate() {
  const { session, profile } = useAuthContext();
  const userId = session?.user.id;
  if (!userId) return null;
  // Nothing of one user's question may reach the next user.
  return <Consent key={userId} userId={userId} onboarded={Boolean(profile?.onboarding_completed_at)} />;
}

function Consent({ userId, onboarded }: { userId: string; onboarded: boolean }) {
  const { signOut } = useAuthContext();
  const onTabs = useOnTabs();
  const inView = useInView() && onTabs;

  const [consent, setConsent] = useState<PendingConsent | null>(null);
  const [asking, setAsking] = useState(false);
  const [limited, setLimited] = useState(false);
  const closed = useStore(reminderClosedFor) === userId;

  const checked = useRef(false);
  useEffect(() => {
    if (!onboarded || !onTabs || checked.current) return;
    checked.current = true;
    // By now the phone has taken over the language of the user's profile.
    void loadPendingConsent(userId, getQuickLocale()).then((pending) => {
      if (!pending) return;
      const remindOnly = kv.get(LIMITED_KEY) === '1' && pending.disagreeAction === 'limited';
      setConsent(pending);
      setLimited(remindOnly);
      setAsking(!remindOnly);
    });
  }, [userId, onboarded, onTabs]);

  const close = () => reminderClosedFor.set(userId);
  const sheet = inView && asking ? consent : null;
  const reminded = useTopNotice('terms', limited && consent !== null && inView && !closed, close);
  useBannerWanted('termsSheet', sheet !== null);
  useTourBlocker('legal', sheet !== null || limited);

  const zh = consent?.locale === 'zh';
  if (sheet) {
    return (
      <TermsModal
        {...sheet}
        userId={userId}
        zh={zh}
        onAccepted={() => {
          kv.remove(LIMITED_KEY);
          setAsking(false);
          setLimited(false);
        }}
        onDisagree={() => {
          if (sheet.disagreeAction === 'block') return signOut();
          kv.set(LIMITED_KEY, '1');
          setAsking(false);
          setLimited(true);
        }}
      />
    );
  }
  if (!reminded) return null;
  return (
    <TopNoticeBanner
      text={
        zh ? '⚠️ 您尚未同意最新版《条款与隐私政策》' : "⚠️ You haven't accepted the latest Terms & Privacy"
      }
      ctaLabel={zh ? '查看' : 'Review'}
      onCta={() => setAsking(true)}
      closeLabel={zh ? '关闭' : 'Close'}
      onClose={close}
    />
  );
}

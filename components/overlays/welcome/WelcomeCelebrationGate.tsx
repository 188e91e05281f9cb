import { useEffect, useEffectEvent, useState } from 'react';

import { WelcomeCelebration } from '@/components/overlays/welcome/WelcomeCelebration';
import { useAuthContext, useUserLocale } from '@/hooks/useAuth';
import { useScreensOnTop } from '@/hooks/useLayer';
import { useOnTabs } from '@/hooks/useOnTabs';
import { useScreensVisible } from '@/hooks/useScreensVisible';
import { useTourBlocker } from '@/hooks/useTourBlocker';
import { setWelcomeShowing } from '@/lib/home-tour/flags';
import { trackOnboardingActivated } from '@/lib/onboarding-funnel';
import { getAppPhase, onAppPhase } from '@/lib/platform/app-state';
import { APP_EVENT_WELCOME_DONE, emitAppEvent } from '@/lib/tab-events';

/** The tabs must have been in view for this long before the celebration opens. */
const SETTLE_MS = 800;

/** Opens the celebration when a user who has just finished setting up reaches the tabs. */
export function WelcomeCelebrationGate() {
  const { session, profile, updateProfile } = useAuthContext();
  const locale = useUserLocale();
  const onTabs = useOnTabs();
  const visible = useScreensVisible();
  // An open dialog, such as the one about the terms, comes first.
  const onTop = useScreensOnTop();
  const [phase, setPhase] = useState(getAppPhase);
  useEffect(() => onAppPhase(setPhase), []);

  const userId = session?.user.id;
  /** The user the celebration was opened for. It opens once, even if saving `welcome_shown_at` fails. */
  const [greeted, setGreeted] = useState<string | null>(null);
  const [open, setOpen] = useState(false);
  const showing = open && userId === greeted;
  useTourBlocker('welcome', showing);

  const isNew = Boolean(profile?.onboarding_completed_at && !profile.welcome_shown_at);
  const reached = onTabs && visible && onTop && phase === 'active';
  const eligible = Boolean(userId && isNew && userId !== greeted && reached);

  // The auth context changes often, and must not restart the timer.
  const greet = useEffectEvent(() => {
    if (!userId || getAppPhase() !== 'active') return;
    setGreeted(userId);
    setOpen(true);
    updateProfile({ welcome_shown_at: new Date().toISOString() }).catch(() => {});
    trackOnboardingActivated(userId, locale);
  });
  useEffect(() => {
    if (!eligible) return;
    const timer = setTimeout(greet, SETTLE_MS);
    return () => clearTimeout(timer);
  }, [eligible, userId, locale]);

  if (!showing) return null;
  return (
    <WelcomeCelebration
      onClose={() => {
        setOpen(false);
        // The tour's blocker is removed here, and not only at the next render, so that listeners of the event find it
        // gone.
        setWelcomeShowing(false);
        emitAppEvent(APP_EVENT_WELCOME_DONE);
      }}
    />
  );
}

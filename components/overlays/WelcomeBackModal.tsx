/*
 * Shows a dialog while the auth context has its welcome-back flag set, and clears the flag on
 * closing.
 */
import { InfoModal } from '@/components/ui/InfoModal';
import { useAuthContext } from '@/hooks/useAuth';
import { useSplashDone } from '@/hooks/useScreensVisible';
import { useTexts } from '@/hooks/useTexts';
import { useTourBlocker } from '@/hooks/useTourBlocker';

/** Tells a returning user that signing in has cancelled the deletion of the account. */
export function WelcomeBackModal() {
  const t = useTexts();
  const { showWelcomeBack, clearWelcomeBack } = useAuthContext();
  const splashDone = useSplashDone();
  // Unlike the dialog, the blocker does not wait for the splash, so it is already registered while
  // the dialog is held back.
  useTourBlocker('welcomeBack', showWelcomeBack);
  return (
    <InfoModal
      visible={showWelcomeBack && splashDone}
      onClose={clearWelcomeBack}
      title={t.welcomeBackTitle}
      body={t.welcomeBackBody}
      sub={t.welcomeBackSub}
      ctaLabel={t.welcomeBackCta}
    />
  );
}

/*
 * Shows four outline buttons that lead out of the page or end the session. The terms open in a
 * sheet controlled by local state, while "About" and deleting the account go to their own routes.
 * Signing out goes through `useOneAtATime`, whose `busy` is shown on the button.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';

import { TermsTextSheet } from '@/components/legal/TermsTextSheet';
import { texts } from '@/components/profile/texts';
import { Button } from '@/components/ui/Button';
import type { AppLocale } from '@/constants/i18n';
import { useAuthContext } from '@/hooks/useAuth';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { createTapCounter } from '@/lib/profile/developer';

/**
 * Imports the module when it is needed, so that this component does not load it up front.
 */
const toggleDeveloper = async (language: AppLocale) =>
  (await import('@/components/profile/developer-alerts')).toggleDeveloper(language);

/** The buttons at the foot of the page: the terms, "About", deleting the account and signing out. */
export function LastButtons() {
  const t = useTexts(texts);
  const language = useLanguage();
  const colors = useColors();
  const router = useRouter();
  const { signOut } = useAuthContext();
  const { busy, run } = useOneAtATime();
  const [reading, setReading] = useState(false);
  // React calls `createTapCounter` once and keeps the function it returns. A counter made in the
  // body would start again at each render.
  const [isFifthTap] = useState(createTapCounter);
  return (
    <>
      <Button kind="outline" label={t.terms} onPress={() => setReading(true)} />
      <Button
        kind="outline"
        color={colors.accentText}
        label={t.about}
        onPress={() => {
          // Each tap is counted and also opens the page, so the count has to survive the trip to
          // '/about' and back. The toggling is not awaited and does not hold up the navigation.
          if (isFifthTap(Date.now())) void toggleDeveloper(language);
          router.push('/about');
        }}
      />
      <Button
        kind="outline"
        color={colors.icon}
        label={t.deleteAccount}
        onPress={() => router.push('/delete-account')}
      />
      <Button
        kind="outline"
        color={colors.errorText}
        label={t.logout}
        busy={busy}
        onPress={() => void run(signOut)}
      />
      <TermsTextSheet visible={reading} title={t.terms} onClose={() => setReading(false)} />
    </>
  );
}

import { useRouter } from 'expo-router';
import { useState } from 'react';

import { TermsTextSheet } from '@/components/legal/TermsTextSheet';
import { texts } from '@/components/profile/texts';
import { Button } from '@/components/ui/Button';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/** At the foot of the page: the terms, the app itself, and the ways out. */
export function LastButtons() {
  const t = useTexts(texts);
  const colors = useColors();
  const router = useRouter();
  const { signOut } = useAuthContext();
  const [reading, setReading] = useState(false);
  return (
    <>
      <Button kind="outline" label={t.terms} onPress={() => setReading(true)} />
      <Button
        kind="outline"
        color={colors.accentText}
        label={t.about}
        onPress={() => router.push('/about')}
      />
      <Button
        kind="outline"
        color={colors.icon}
        label={t.deleteAccount}
        onPress={() => router.push('/delete-account')}
      />
      <Button kind="outline" color={colors.errorText} label={t.logout} onPress={() => void signOut()} />
      <TermsTextSheet visible={reading} title={t.terms} onClose={() => setReading(false)} />
    </>
  );
}

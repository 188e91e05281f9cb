import { useLocalSearchParams } from 'expo-router';

import { texts } from '@/components/onboarding/texts';
import { useGoBack } from '@/hooks/useGoBack';
import { useTexts } from '@/hooks/useTexts';
import { confirm } from '@/lib/platform/dialog';

/** Leaves the set-up after a question. Undefined for people who cannot do without it yet. */
export function useExit(): (() => void) | undefined {
  const { returning } = useLocalSearchParams<{ returning?: string }>();
  const goBack = useGoBack();
  const t = useTexts(texts);
  if (returning !== '1') return undefined;
  return async () => {
    const labels = { yes: t.exit, no: t.stay, destructive: true };
    if (await confirm(t.exitTitle, t.exitBody, labels)) goBack();
  };
}

import { useLocalSearchParams } from 'expo-router';

import { texts } from '@/components/onboarding/texts';
import { useGoBack } from '@/hooks/useGoBack';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useTexts } from '@/hooks/useTexts';
import { confirm } from '@/lib/platform/dialog';

/** Returns a function that leaves the set-up after a confirmation. Undefined if the user has to finish the set-up. */
export function useExit(): (() => void) | undefined {
  const { returning } = useLocalSearchParams<{ returning?: string }>();
  const goBack = useGoBack();
  const t = useTexts(texts);
  const { run } = useOneAtATime();
  if (returning !== '1') return undefined;
  const ask = async () => {
    const labels = { yes: t.exit, no: t.stay, destructive: true };
    if (await confirm(t.exitTitle, t.exitBody, labels)) goBack();
  };
  return () => void run(ask);
}

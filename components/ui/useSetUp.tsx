import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';

import { InfoModal } from '@/components/ui/InfoModal';
import { texts } from '@/components/ui/texts';
import { useTexts } from '@/hooks/useTexts';

/** Further taps within this time are ignored: they would open the page twice. */
const AGAIN_MS = 1500;

/** Opens the set-up, where the user chooses new goals. `ask` shows an explanation first. */
export function useSetUp(body?: string) {
  const t = useTexts(texts);
  const router = useRouter();
  const [asking, setAsking] = useState(false);
  const last = useRef(0);

  const open = () => {
    const now = Date.now();
    if (now - last.current < AGAIN_MS) return;
    last.current = now;
    router.push('/onboarding?returning=1');
  };

  const question = asking && (
    <InfoModal
      visible
      icon="flag"
      title={t.resetTitle}
      body={body ?? t.resetBody}
      confirmLabel={t.reset}
      cancelLabel={t.cancel}
      onClose={() => setAsking(false)}
      onConfirm={() => {
        setAsking(false);
        open();
      }}
    />
  );
  return { open, ask: () => setAsking(true), question };
}

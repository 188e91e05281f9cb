import { useState } from 'react';

import { InfoButton } from '@/components/ui/IconButton';
import { InfoModal } from '@/components/ui/InfoModal';
import { useTexts } from '@/hooks/useTexts';

/** What an info button explains. */
export interface Info {
  title: string;
  body: string;
  /** A smaller note under the body. */
  sub?: string;
}

/** An info button with its dialog. */
export function Explanation({ about, info }: { about: string; info: Info }) {
  const t = useTexts();
  const [open, setOpen] = useState(false);
  return (
    <>
      <InfoButton about={about} onPress={() => setOpen(true)} />
      {open && <InfoModal {...info} ctaLabel={t.gotIt} visible onClose={() => setOpen(false)} />}
    </>
  );
}

import { useState, type ComponentProps } from 'react';

import { InfoButton } from '@/components/ui/IconButton';
import { InfoModal } from '@/components/ui/InfoModal';
import { useTexts } from '@/hooks/useTexts';

/** The texts and the icon of the dialog. */
export type Info = Omit<ComponentProps<typeof InfoModal>, 'visible' | 'onClose'>;

/** An info button with its dialog. */
export function Explanation({ about, info }: { about: string; info: Info }) {
  const t = useTexts();
  const [open, setOpen] = useState(false);
  return (
    <>
      <InfoButton about={about} onPress={() => setOpen(true)} />
      {open && <InfoModal ctaLabel={t.gotIt} {...info} visible onClose={() => setOpen(false)} />}
    </>
  );
}

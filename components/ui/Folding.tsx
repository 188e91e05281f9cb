import { type ReactNode, useEffect, useState } from 'react';

import { AnimatedCollapse, COLLAPSE_COLLAPSE_MS } from '@/components/ui/AnimatedCollapse';

interface Props {
  open: boolean;
  /** Estimated height of the content, in points. */
  height: number;
  children: ReactNode;
}

/** Opens and closes its content, which is only mounted from the opening to the end of the closing. */
export function Folding({ open, height, children }: Props) {
  const [mounted, setMounted] = useState(open);
  if (open && !mounted) setMounted(true);
  useEffect(() => {
    if (open) return;
    const closed = setTimeout(() => setMounted(false), COLLAPSE_COLLAPSE_MS);
    return () => clearTimeout(closed);
  }, [open]);
  return (
    <AnimatedCollapse expanded={open} estimatedHeight={height}>
      {mounted && children}
    </AnimatedCollapse>
  );
}

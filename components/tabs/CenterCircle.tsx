/*
 * Draws the round gradient disc on which the centre button's icon lies.
 */
import type { ReactNode } from 'react';

import { BrandGradient } from '@/components/ui/BrandGradient';

/**
 * `CenterTabButton` also uses this as the distance a finger may stray before the press is dropped.
 */
export const DIAMETER = 56;

const circle = {
  width: DIAMETER,
  height: DIAMETER,
  borderRadius: DIAMETER / 2,
  overflow: 'hidden',
  alignItems: 'center',
  justifyContent: 'center',
} as const;

/** The surface of the centre button. */
export function CenterCircle({ children }: { children: ReactNode }) {
  return (
    <BrandGradient diagonal style={circle}>
      {children}
    </BrandGradient>
  );
}

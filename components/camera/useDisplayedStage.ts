import { useEffect, useState } from 'react';

import { CONFIRM_HANDOVER_MS } from '@/constants/camera-layout';
import type { RecognitionStage } from '@/lib/food-recognition/types';

/**
 * Returns the stage whose view is shown. The analysis stays for a moment after its result has arrived, then the card
 * appears.
 */
export function useDisplayedStage(stage: RecognitionStage) {
  const [current, setCurrent] = useState(stage);
  const [handover, setHandover] = useState(false);
  if (stage !== current) {
    setCurrent(stage);
    setHandover(current === 'analyzing' && stage === 'confirming');
  }

  useEffect(() => {
    if (!handover) return;
    const timer = setTimeout(() => setHandover(false), CONFIRM_HANDOVER_MS);
    return () => clearTimeout(timer);
  }, [handover]);

  return { displayedStage: handover ? 'analyzing' : stage, handoverDone: handover };
}

import { useEffect, useState } from 'react';

import type { Tip } from '@/components/camera/stages/NutritionTips';
import { getCachedTips, syncNutritionTips } from '@/lib/nutrition/tips';

/** Returns the tips stored on this device first, then those from the server. */
export function useNutritionTips(): readonly Tip[] {
  const [tips, setTips] = useState<readonly Tip[]>(getCachedTips);
  useEffect(() => {
    let gone = false;
    void syncNutritionTips().then((fresh) => {
      if (!gone) setTips(fresh);
    });
    return () => {
      gone = true;
    };
  }, []);
  return tips;
}

import { useEffect, useState } from 'react';

import type { Tip } from '@/components/camera/stages/NutritionTips';
import { getCachedTips, syncNutritionTips } from '@/lib/nutrition/tips';

/** The tips kept on this device at first, then those of the server. */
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

import { useEffect, useState } from 'react';

import { getBodyWeightSeries } from '@/lib/records/activity';
import type { BodyWeightPoint } from '@/lib/track/health-trends';

export const BODY_WEIGHT_SERIES_DAYS = 30;

/** The weights of the last days, oldest first; null until they were read. `refreshKey` reads them again. */
export function useBodyWeightSeries(
  userId: string | null,
  enabled: boolean,
  refreshKey: string,
): readonly BodyWeightPoint[] | null {
  const [series, setSeries] = useState<readonly BodyWeightPoint[] | null>(null);
  useEffect(() => {
    if (!userId || !enabled) return;
    let current = true;
    void getBodyWeightSeries(userId, BODY_WEIGHT_SERIES_DAYS).then((result) => {
      if (current && result.success) setSeries(result.data);
    });
    return () => {
      current = false;
    };
  }, [userId, enabled, refreshKey]);
  return series;
}

import { useEffect, useState } from 'react';

import { getBodyWeightSeries } from '@/lib/records/activity';
import type { BodyWeightPoint } from '@/lib/track/health-trends';

export const BODY_WEIGHT_SERIES_DAYS = 30;

export interface BodyWeights {
  /** Oldest first; null until they were read. */
  series: readonly BodyWeightPoint[] | null;
  /** Given when they could not be read and none are known. */
  onRetry?: () => void;
}

/** The weights of the last days. `refreshKey` reads them again. */
export function useBodyWeightSeries(
  userId: string | null,
  enabled: boolean,
  refreshKey: string,
): BodyWeights {
  const [series, setSeries] = useState<readonly BodyWeightPoint[] | null>(null);
  const [failed, setFailed] = useState(false);
  const [tries, setTries] = useState(0);
  useEffect(() => {
    if (!userId || !enabled) return;
    let current = true;
    void getBodyWeightSeries(userId, BODY_WEIGHT_SERIES_DAYS).then((result) => {
      if (!current) return;
      setFailed(!result.success);
      if (result.success) setSeries(result.data);
    });
    return () => {
      current = false;
    };
  }, [userId, enabled, refreshKey, tries]);
  const retry = () => {
    setFailed(false);
    setTries(tries + 1);
  };
  return { series, onRetry: failed && !series ? retry : undefined };
}

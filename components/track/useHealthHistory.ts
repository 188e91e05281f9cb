import { useEffect, useState } from 'react';

import { type DailyOutputRow, getBodyWeightSeries, getRecentOutputHistory } from '@/lib/records/activity';
import type { BodyWeightPoint } from '@/lib/track/health-trends';

const DAYS = 30;

export interface HealthHistory {
  /** The stored days before today, newest first */
  history: readonly DailyOutputRow[];
  /** Oldest first */
  weights: readonly BodyWeightPoint[];
}

/** The last weeks; null until they were read. One reading serves all values and ranges. */
export function useHealthHistory(userId: string | null, withWeights: boolean) {
  const [past, setPast] = useState<HealthHistory | null>(userId ? null : { history: [], weights: [] });
  const [failed, setFailed] = useState(false);
  useEffect(() => {
    if (!userId || failed) return;
    let left = false;
    void Promise.all([
      getRecentOutputHistory(userId, DAYS),
      withWeights ? getBodyWeightSeries(userId, DAYS) : null,
    ]).then(([days, weights]) => {
      if (left) return;
      if (days.success) setPast({ history: days.data, weights: weights?.data ?? [] });
      else setFailed(true);
    });
    return () => {
      left = true;
    };
  }, [userId, withWeights, failed]);
  return { past, onRetry: failed ? () => setFailed(false) : undefined };
}

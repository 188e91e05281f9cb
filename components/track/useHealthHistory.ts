import { useState } from 'react';

import { useLoad } from '@/hooks/useLoad';
import { type DailyOutputRow, getBodyWeightSeries, getRecentOutputHistory } from '@/lib/records/activity';
import type { BodyWeightPoint } from '@/lib/track/health-trends';

const DAYS = 30;

export interface HealthHistory {
  /** The stored days before today, newest first */
  history: readonly DailyOutputRow[];
  /** Oldest first */
  weights: readonly BodyWeightPoint[];
}

/** Reads the last 30 stored days once, for all values and ranges. `past` is null until then. */
export function useHealthHistory(userId: string | null, withWeights: boolean) {
  const [past, setPast] = useState<HealthHistory | null>(userId ? null : { history: [], weights: [] });
  const load = async (id: string) => {
    const [days, weights] = await Promise.all([
      getRecentOutputHistory(id, DAYS),
      withWeights ? getBodyWeightSeries(id, DAYS) : null,
    ]);
    return { success: days.success, data: { history: days.data, weights: weights?.data ?? [] } };
  };
  const { failed, retry } = useLoad(`${userId} ${withWeights}`, userId ? () => load(userId) : null, setPast);
  return { past, onRetry: failed ? retry : undefined };
}

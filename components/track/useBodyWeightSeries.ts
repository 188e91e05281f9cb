import { useState } from 'react';

import { useLoad } from '@/hooks/useLoad';
import { getBodyWeightSeries } from '@/lib/records/activity';
import type { BodyWeightPoint } from '@/lib/track/health-trends';

export const BODY_WEIGHT_SERIES_DAYS = 30;

export interface BodyWeights {
  /** Oldest first; null until they were read. */
  series: readonly BodyWeightPoint[] | null;
  /** Given when the weights could not be read and none are known. */
  onRetry?: () => void;
}

/** Reads the weights of the last 30 days, and again when `refreshKey` changes. */
export function useBodyWeightSeries(
  userId: string | null,
  enabled: boolean,
  refreshKey: string,
): BodyWeights {
  const [series, setSeries] = useState<readonly BodyWeightPoint[] | null>(null);
  const { failed, retry } = useLoad(
    `${userId} ${refreshKey}`,
    userId && enabled ? () => getBodyWeightSeries(userId, BODY_WEIGHT_SERIES_DAYS) : null,
    setSeries,
  );
  return { series, onRetry: failed && !series ? retry : undefined };
}

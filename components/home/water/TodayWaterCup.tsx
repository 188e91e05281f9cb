import type { HydrationStatus } from '@/lib/water/hydration';

interface Props {
  /** Null while the day loads. */
  status: HydrationStatus | null;
  /** The user sees the home tab. */
  inFront: boolean;
}

/** The place of the cup that fills through the day. */
export function TodayWaterCup(_props: Props) {
  return null;
}

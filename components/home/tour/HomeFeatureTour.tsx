import type { HomeTourRequest } from '@/lib/home-tour/host';

/** Stands in for the first-run tour, which nothing opens yet. */
export function HomeFeatureTour(_props: HomeTourRequest & { visible: boolean }) {
  return null;
}

import type { HomeTourRequest } from '@/lib/home-tour/host';

/** The place of the first-run tour; nothing opens it yet. */
export function HomeFeatureTour(_props: HomeTourRequest & { visible: boolean }) {
  return null;
}

import { useEffect, useState } from 'react';

import { HomeFeatureTour } from '@/components/home/tour/HomeFeatureTour';
import { setHomeTourHost, type HomeTourRequest } from '@/lib/home-tour/host';

/** Shows the home screen's tour above the tab bar. */
export function HomeTourHost() {
  const [request, setRequest] = useState<HomeTourRequest | null>(null);
  useEffect(() => {
    setHomeTourHost(setRequest);
    return () => setHomeTourHost(null);
  }, []);
  if (!request) return null;
  return (
    <HomeFeatureTour
      visible
      {...request}
      onClose={(reason) => {
        setRequest(null);
        request.onClose(reason);
      }}
    />
  );
}

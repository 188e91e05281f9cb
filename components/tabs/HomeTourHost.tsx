/*
 * Registers its own state setter as the place where tour requests arrive, so code elsewhere can
 * start the tour without a reference to this component. A request mounts the lazily loaded tour.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { lazyView } from '@/components/ui/lazyView';
import { setHomeTourHost, type HomeTourRequest } from '@/lib/home-tour/host';
import { inertProps } from '@/lib/platform/inert';

const HomeFeatureTour = lazyView(
  async () => (await import('@/components/home-tour/HomeFeatureTour')).HomeFeatureTour,
);

/** Shows the home screen's tour above its children, the tabs. They cannot be used meanwhile. */
export function HomeTourHost({ children }: { children: ReactNode }) {
  const [request, setRequest] = useState<HomeTourRequest | null>(null);
  // Kept apart from `request`, so the tabs stay usable until the tour reports that it covers them.
  const [covered, setCovered] = useState(false);
  useEffect(() => {
    setHomeTourHost(setRequest);
    return () => setHomeTourHost(null);
  }, []);
  return (
    <>
      <View {...(covered && inertProps)} style={styles.fill}>
        {children}
      </View>
      {request && (
        <HomeFeatureTour
          {...request}
          onCover={setCovered}
          onClose={(reason) => {
            // Cleared before the callback runs, so that a new request made in the callback is not
            // wiped out.
            setRequest(null);
            request.onClose(reason);
          }}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

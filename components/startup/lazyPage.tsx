import { type ComponentType, useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { texts } from '@/components/ui/texts';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/** Time before the spinner appears. During a shorter wait it would only flicker. */
const SPINNER_AFTER_MS = 400;

/**
 * A page whose code is loaded when it is opened. A failure is thrown to the `PageBoundary` around the page,
 * whose "Retry" loads the code again. The router's own lazy loading would keep the failure for good.
 */
export function lazyPage(load: () => Promise<ComponentType>): ComponentType {
  let loaded: ComponentType | null = null;
  return function LazyPage() {
    const [Page, setPage] = useState(() => loaded);
    const [failure, setFailure] = useState<{ error: unknown } | null>(null);
    useEffect(() => {
      load().then(
        (page) => {
          loaded = page;
          setPage(() => page);
        },
        (error: unknown) => setFailure({ error }),
      );
    }, []);
    if (failure) throw failure.error;
    return Page ? <Page /> : <Loading />;
  };
}

function Loading() {
  const t = useTexts(texts);
  const { page, tint } = useColors();
  const [late, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), SPINNER_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={[styles.center, { backgroundColor: page }]}>
      {late && <ActivityIndicator aria-label={t.loading} size="large" color={tint} />}
    </View>
  );
}

const styles = StyleSheet.create({ center: { flex: 1, alignItems: 'center', justifyContent: 'center' } });

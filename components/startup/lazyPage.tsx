import { type ComponentType, useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { texts } from '@/components/ui/texts';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/** Before this a spinner would only flicker. */
const SPINNER_AFTER_MS = 400;

/**
 * A page whose code is loaded once it is opened. When that fails, it throws for the `PageBoundary` around it, whose
 * "Retry" loads the code anew. The router's own way keeps a failure for good.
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

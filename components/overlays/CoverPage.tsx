import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Overlay } from '@/components/ui/Overlay';
import { useFadeIn } from '@/components/ui/useFadeIn';
import { Space } from '@/constants/theme';
import type { Level } from '@/hooks/useLayer';
import { useColorScheme } from '@/hooks/useTheme';

interface PageProps {
  /** Distance of the content from the safe area at the top. */
  top?: number;
  centered?: boolean;
  children: ReactNode;
}

/**
 * A page over the whole app, including open sheets and dialogs. It takes every touch and the back key;
 * whatever it covers stays open.
 */
export function CoverPage({ level, label, ...page }: PageProps & { level: Level; label: string }) {
  return (
    <Overlay visible level={level} label={label}>
      <Page {...page} />
    </Overlay>
  );
}

/** The page scrolls because the operators write its texts, which may be long. */
function Page({ top = Space.xl, centered = false, children }: PageProps) {
  const insets = useSafeAreaInsets();
  const dark = useColorScheme() === 'dark';
  const fadeIn = useFadeIn(320);
  return (
    <Animated.View style={[StyleSheet.absoluteFill, fadeIn]}>
      <LinearGradient
        colors={dark ? ['#0b1026', '#1e1b4b'] : ['#fbfbff', '#e9e5fd']}
        style={StyleSheet.absoluteFill}
      />
      <ScrollView
        contentContainerStyle={[
          styles.column,
          centered && styles.centered,
          { paddingTop: insets.top + top, paddingBottom: insets.bottom + Space.xl },
        ]}
      >
        {children}
      </ScrollView>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  column: { flexGrow: 1, alignItems: 'center', paddingHorizontal: 28 },
  centered: { justifyContent: 'center' },
});

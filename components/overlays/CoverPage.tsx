import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, type ViewProps } from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useScreenCover } from '@/hooks/useScreenCover';
import { useColorScheme } from '@/hooks/useTheme';

interface Props {
  /** Which cover lies above which. */
  level: number;
  label: string;
  /** Distance of the content from the safe area at the top. */
  top?: number;
  centered?: boolean;
  style?: AnimatedProps<ViewProps>['style'];
  children: ReactNode;
}

/** A page over the whole app that takes every touch. The operators write its texts, so it scrolls. */
export function CoverPage({ level, label, top = 24, centered = false, style, children }: Props) {
  useScreenCover();
  const insets = useSafeAreaInsets();
  const dark = useColorScheme() === 'dark';
  return (
    <Animated.View
      role="dialog"
      aria-modal
      aria-label={label}
      style={[StyleSheet.absoluteFill, { zIndex: level, elevation: level }, style]}
    >
      <LinearGradient
        colors={dark ? ['#0b1026', '#1e1b4b'] : ['#fbfbff', '#e9e5fd']}
        style={StyleSheet.absoluteFill}
      />
      <ScrollView
        contentContainerStyle={[
          styles.column,
          centered && styles.centered,
          { paddingTop: insets.top + top, paddingBottom: insets.bottom + 24 },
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

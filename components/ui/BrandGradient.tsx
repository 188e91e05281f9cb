import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { useColors } from '@/hooks/useTheme';

interface Props {
  /** Runs from corner to corner instead of from left to right. */
  diagonal?: boolean;
  /** Replaces the brand's colours. */
  colors?: readonly [string, string, ...string[]];
  style: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A surface in the colours of the brand. */
export function BrandGradient({ diagonal = false, colors, style, children }: Props) {
  const { gradientStart, gradientEnd } = useColors();
  return (
    <LinearGradient
      colors={colors ?? [gradientStart, gradientEnd]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: diagonal ? 1 : 0 }}
      style={style}
    >
      {children}
    </LinearGradient>
  );
}

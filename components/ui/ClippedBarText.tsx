import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

import { Colors, fade } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

/** What the text over the bar is written in. */
interface BarTextColors {
  /** The current amount. */
  value: string;
  /** What says how it stands: the percentage, the status. */
  accent: string;
  rest: string;
}

const { onAccent } = Colors.light;
const OVER_FILL: BarTextColors = { value: onAccent, accent: onAccent, rest: fade(onAccent, 0.85) };

interface Props {
  /** Filled share of the bar; more than 100 fills it. */
  percent: number;
  /** Colour of the fill. */
  color: string;
  /** Of the accents beside the fill, where its own colour is too light for words. */
  accent?: string;
  height: number;
  /** Covers the plain fill. */
  fill?: ReactNode;
  /** The text, right-aligned on one line. It is drawn twice: one copy beside the fill, one on it. */
  children: (colors: BarTextColors) => ReactNode;
  onLayout?: ViewProps['onLayout'];
}

/** A bar with a text across it that turns white where the fill reaches, in the middle of a letter if need be. */
export function ClippedBarText({ percent, color, accent = color, height, fill, children, onLayout }: Props) {
  const { text, icon, track } = useColors();
  const filled = Math.min(100, percent);
  const round = { height, borderRadius: height / 2 };
  return (
    <View onLayout={onLayout} style={[styles.clip, round, { backgroundColor: track }]}>
      <View style={styles.text}>{children({ value: text, accent, rest: icon })}</View>
      {filled > 0 && (
        <View
          aria-hidden
          style={[styles.clip, styles.fill, round, { width: `${filled}%`, backgroundColor: color }]}
        >
          {fill}
          {/* As wide as the whole bar, so that both copies fall on the same spot. */}
          <View style={[styles.text, { width: `${10000 / filled}%` }]}>{children(OVER_FILL)}</View>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  clip: { overflow: 'hidden' },
  fill: { position: 'absolute', left: 0, top: 0 },
  text: {
    position: 'absolute',
    left: 0,
    top: 0,
    bottom: 0,
    width: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingHorizontal: 9,
    pointerEvents: 'none',
  },
});

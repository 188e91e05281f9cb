import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

import { Colors, fade } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

/** Colours of the text over the bar. */
interface BarTextColors {
  /** The current amount. */
  value: string;
  /** The percentage or the status. */
  accent: string;
  rest: string;
}

const { onAccent } = Colors.light;
const OVER_FILL: BarTextColors = { value: onAccent, accent: onAccent, rest: fade(onAccent, 0.85) };

interface Props {
  /** Filled part of the bar in percent. More than 100 fills the whole bar. */
  percent: number;
  /** Colour of the fill. */
  color: string;
  /** Colour of the accents beside the fill. Needed where `color` is too light for text. */
  accent?: string;
  height: number;
  /** Drawn over the fill's plain colour. */
  fill?: ReactNode;
  /** The text, right-aligned on one line. It is drawn twice: one copy beside the fill, one on it. */
  children: (colors: BarTextColors) => ReactNode;
  onLayout?: ViewProps['onLayout'];
}

/** A bar with a text across it. The text is white where it lies on the fill, even if the fill ends within a letter. */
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

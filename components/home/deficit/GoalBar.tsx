import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { useTurns } from '@/components/home/deficit/useTurns';
import { GREEN, LIME, YELLOW } from '@/components/ui/balance-tones';
import { FitText } from '@/components/ui/FitText';
import { Colors, fade, Space } from '@/constants/theme';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useColors } from '@/hooks/useTheme';

const HEIGHT = 30;

interface Props {
  /**
   * The percentage of the day's deficit goal reached so far. Null before the first meal and for an unjudged deficit.
   */
  percent: number | null;
  /** Texts that appear on the bar in turn */
  lines: readonly string[];
  inFront: boolean;
}

/** Shows how much of the day's goal is reached. An excess fills the bar in red. */
export function GoalBar({ percent, lines, inFront }: Props) {
  const { track, text } = useColors();
  const still = useReduceMotion();
  const [width, setWidth] = useState(0);
  const { turn, style } = useTurns({
    count: lines.length || 1,
    everyMs: 3000,
    fadeMs: 280,
    running: inFront,
  });

  const reached = percent ?? 0;
  const filled = reached < 0 ? 100 : Math.min(100, reached);
  const fill = fillOf(reached);
  const line = (color: string) => (
    <Animated.View style={[styles.line, { width }, style]}>
      <FitText size="caption" weight="bold" style={{ color }}>
        {lines[turn]}
      </FitText>
    </Animated.View>
  );
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => setWidth(layout.width)}
      style={[styles.track, { backgroundColor: track }]}
    >
      {line(text)}
      <Animated.View
        aria-hidden
        style={[
          styles.fill,
          { width: `${filled}%`, backgroundColor: fill.color },
          {
            transitionProperty: 'width',
            transitionDuration: still ? 0 : 800,
            transitionTimingFunction: 'ease-out',
          },
        ]}
      >
        <View style={styles.edge} />
        {filled > 0 && inFront && !still && <Shine />}
        {line(fill.words)}
      </Animated.View>
    </View>
  );
}

/** The colour of the fill, and a colour for text on it. */
function fillOf(percent: number): { color: string; words: string } {
  const { dangerFill, onAccent, text } = Colors.light;
  if (percent < 0) return { color: dangerFill, words: onAccent };
  const tone = percent >= 100 ? GREEN : percent >= 60 ? LIME : YELLOW;
  return { color: tone.shape, words: text };
}

const SHINE_WIDTH = 120;
const OFF = -140;
const at = (translateX: number) => ({ transform: [{ translateX }, { skewX: '-25deg' }] });
const CLEAR = fade('#ffffff', 0);
const BRIGHT = fade('#ffffff', 0.28);

/** A light that moves over the fill again and again, with pauses. */
function Shine() {
  const { width } = useWindowDimensions();
  const across = { '0%': at(OFF), '58%': at(width), '100%': at(width) };
  return (
    <Animated.View
      style={[
        styles.shine,
        at(OFF),
        {
          animationName: across,
          animationDuration: 6000,
          animationTimingFunction: 'linear',
          animationIterationCount: 'infinite',
        },
      ]}
    >
      <LinearGradient
        colors={[CLEAR, BRIGHT, BRIGHT, CLEAR]}
        locations={[0, 0.46, 0.54, 1]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={StyleSheet.absoluteFill}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  track: { height: HEIGHT, borderRadius: HEIGHT / 2, overflow: 'hidden' },
  fill: {
    position: 'absolute',
    left: 0,
    top: 0,
    height: HEIGHT,
    borderRadius: HEIGHT / 2,
    overflow: 'hidden',
  },
  edge: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: 0,
    height: 3,
    backgroundColor: fade('#ffffff', 0.25),
  },
  shine: { position: 'absolute', left: 0, top: 0, bottom: 0, width: SHINE_WIDTH },
  // The text is drawn twice, on the track and on the fill. Both copies have the track's width, so that they coincide.
  line: {
    position: 'absolute',
    left: 0,
    top: 0,
    height: HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: Space.m,
  },
});

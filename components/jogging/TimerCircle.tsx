/*
 * Draws the round button of the jogging page, with a progress ring, a slowly turning dashed ring
 * and two texts in the middle. It keeps no state of the run: phase, times and flags come in as
 * props, and a press only calls onPress. From these props it derives the colours, the main text
 * and the hint, and the two texts also form the label for screen readers. Near the goal, after it
 * and near the time limit the whole dial pulses.
 */
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';

import { texts } from '@/components/jogging/texts';
import { useBeat } from '@/components/jogging/useBeat';
import { AppText } from '@/components/ui/AppText';
import { fmt } from '@/constants/i18n';
import { AppFonts } from '@/constants/theme';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useTexts } from '@/hooks/useTexts';
import { GOAL_S, type Phase } from '@/lib/jogging/session';

const BLUE = '#4a7cf6';

interface Props {
  /** Progress towards the goal, from 0 to 1 */
  progress: number;
  phase: Phase;
  /** Whether the button was pressed and the run is about to begin. */
  starting: boolean;
  /**
   * Seconds still to count down in the prestart phase. At 0 the dial shows the word for "go"
   * instead of a number.
   */
  precount: number;
  /**
   * Whole seconds are expected, since the rest of the way to GOAL_S is shown as it is.
   */
  elapsed: number;
  displayTime: string;
  isGoalReached: boolean;
  /** True in the last seconds before the goal. `isFinalMax` is true in the last seconds before the time limit. */
  isFinal10: boolean;
  isFinalMax: boolean;
  onPress: () => void;
}

/** The dial is a single button that starts, pauses and resumes the run. */
export function TimerCircle(props: Props) {
  const {
    progress,
    phase,
    starting,
    precount,
    elapsed,
    displayTime,
    isGoalReached,
    isFinal10,
    isFinalMax,
    onPress,
  } = props;
  const t = useTexts(texts);
  const still = useReduceMotion();
  // Half the window's width, but at most 206. A window 390 wide gives 195, and from 412 on the
  // dial stops growing.
  const side = Math.min(useWindowDimensions().width / 2, 206);
  // The progress ring lies at 0.39 of the side and the dashed ring at 0.45, so both fit within the
  // half side of 0.5.
  const [center, radius] = [side / 2, side * 0.39];
  // Circumference of the progress ring. The single dash is as long as the ring, and its offset
  // hides the part not yet reached: with side 206 the ring is about 505 long, so progress 0.25
  // gives an offset of about 379 and shows about 126.
  const around = 2 * Math.PI * radius;

  // Time for half a pulse. A full one takes 800 ms, or 500 ms near the time limit.
  const rate = isFinalMax ? 250 : 400;
  const pulse = useBeat(isFinalMax || isFinal10 || isGoalReached, { outMs: rate, backMs: rate });
  const grow = useAnimatedStyle(() => ({ transform: [{ scale: 1 + 0.06 * pulse.get() }] }));

  // The order decides the colour. Near the time limit the goal has been reached too, so red has to
  // be tested before green.
  const arc = isFinalMax
    ? '#ef4444'
    : isGoalReached
      ? '#22c55e'
      : isFinal10
        ? '#f59e0b'
        : 'rgba(255,255,255,0.85)';
  // Darker shades of the same states for the time, in the same order of tests as above. Keep the
  // two in step.
  const ink = isFinalMax ? '#dc2626' : isGoalReached ? '#16a34a' : isFinal10 ? '#d97706' : BLUE;

  const waits = phase === 'prestart';
  const idle = phase === 'idle';
  // Before the goal the time left replaces the clock: with 4 seconds to go the English dial reads
  // "4s".
  const time = isFinal10 ? fmt(t.secondsLeft, { n: GOAL_S - elapsed }) : displayTime;
  const main = waits ? (precount > 0 ? String(precount) : t.go) : idle ? 'GO' : time;
  const running = isGoalReached ? t.keepGoing : isFinal10 ? t.almostThere : t.tapToPause;
  // The phase picks the entry, so a new phase needs a hint here.
  const hint = {
    prestart: t.ready,
    idle: starting ? t.starting : t.tapToStart,
    running,
    paused: t.tapToResume,
  }[phase];
  return (
    <Animated.View style={grow}>
      <Pressable
        role="button"
        aria-label={`${main}, ${hint}`}
        aria-disabled={waits || starting}
        onPress={onPress}
        style={({ pressed }) => [
          styles.dial,
          { width: side, height: side },
          (pressed || starting) && styles.pressed,
        ]}
      >
        <Svg aria-hidden width={side} height={side} style={StyleSheet.absoluteFill}>
          <Circle cx={center} cy={center} r={radius - 3} fill="#ffffff" opacity={0.93} />
          {progress > 0 && (
            <Circle
              cx={center}
              cy={center}
              r={radius}
              fill="none"
              stroke={arc}
              strokeWidth={5}
              strokeLinecap="round"
              strokeDasharray={`${around} ${around}`}
              strokeDashoffset={around * (1 - progress)}
              transform={`rotate(-90 ${center} ${center})`}
            />
          )}
        </Svg>
        <Animated.View aria-hidden style={[StyleSheet.absoluteFill, !still && TURNING]}>
          <Svg width={side} height={side}>
            <Circle
              cx={center}
              cy={center}
              r={side * 0.45}
              fill="none"
              stroke="#ffffff"
              strokeWidth={2}
              strokeDasharray="7 9"
              opacity={0.52}
            />
          </Svg>
        </Animated.View>
        <View aria-hidden style={styles.center}>
          {isGoalReached && <AppText size="body">✅</AppText>}
          <AppText
            style={[styles.main, (idle || waits) && styles.large, { color: waits || idle ? BLUE : ink }]}
          >
            {main}
          </AppText>
          <AppText size="caption" tone="muted">
            {hint}
          </AppText>
        </View>
      </Pressable>
    </Animated.View>
  );
}

/**
 * One turn takes 12 seconds. The end looks like the start and the speed is even, so the repeat
 * shows no jump. It is left out when the user prefers reduced motion.
 */
const TURNING = {
  animationName: { from: { transform: [{ rotate: '0deg' }] }, to: { transform: [{ rotate: '360deg' }] } },
  animationDuration: 12_000,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'linear',
} as const;

/**
 * Digits of equal width keep the time from shifting sideways as it changes.
 */
const styles = StyleSheet.create({
  dial: { alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.82 },
  center: { alignItems: 'center' },
  main: { fontSize: 30, lineHeight: 36, fontFamily: AppFonts.bold, fontVariant: ['tabular-nums'] },
  large: { fontSize: 42, lineHeight: 50 },
});

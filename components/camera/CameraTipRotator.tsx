/*
 * Shows one tip at a time in a small pill and replaces it on a timer. useTurns yields a counter
 * and a visibility flag: the counter, added to a random start, selects the text, while the flag
 * selects the entering or the leaving animation. A tip may hold a placeholder, which is drawn as a
 * pencil icon in the middle of the sentence. With reduced motion the tips still change, but
 * without a fade.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';
import Svg, { Circle, Path } from 'react-native-svg';

import { GlowRing } from '@/components/camera/GlowRing';
import { CameraColors } from '@/components/camera/look';
import { useTurns } from '@/components/camera/useTurns';
import { AppText } from '@/components/ui/AppText';
import { CAMERA_WIDTH } from '@/constants/camera-layout';
import { fade } from '@/constants/theme';
import { useUncovered } from '@/hooks/useLayer';
import { useReduceMotion } from '@/hooks/useReduceMotion';

const EVERY_MS = 5000;
/**
 * Used twice, by useTurns for its timing and by LEAVE for its duration, so that both change
 * together.
 */
const FADE_OUT_MS = 300;
const FADE_IN_MS = 420;
const SLIDE = 7;
const PENCIL = '{{pencil}}';

/** Shows tips for a good photo, one at a time. */
export function CameraTipRotator({ tips }: { tips: readonly string[] }) {
  const still = useReduceMotion();
  const uncovered = useUncovered();
  // The random start is drawn once per mount, so later renders do not jump to another tip. With 4
  // tips and a start of 2, turns 0, 1 and 2 show tips 2, 3 and 0.
  const [first] = useState(() => Math.floor(Math.random() * tips.length));
  // The turn is also the key of the animated view. A new turn therefore mounts a new view, and
  // ENTER plays from its beginning.
  const { turn, visible } = useTurns(tips.length, { everyMs: EVERY_MS, fadeOutMs: FADE_OUT_MS });
  // This return must stay below the hooks, which have to run in the same order on each render. It
  // also keeps the modulo below from dividing by zero.
  if (tips.length === 0) return null;
  return (
    <View style={styles.pill}>
      <Animated.View key={turn} style={!still && (visible ? ENTER : LEAVE)}>
        <TipContent text={tips[(first + turn) % tips.length]} />
      </Animated.View>
      {uncovered && <GlowRing insetX={1} insetY={1} radius={RADIUS} repeatGapMs={3000} />}
    </View>
  );
}

/**
 * Must be defined above ENTER and LEAVE, which call it while the module loads.
 */
const away = (y: number) => ({ opacity: 0, transform: [{ translateY: y }] });
/**
 * The end of ENTER and the start of LEAVE, so a resting tip does not jump when it begins to leave.
 */
const HERE = { opacity: 1, transform: [{ translateY: 0 }] };
const ENTER = {
  animationName: { from: away(SLIDE), to: HERE },
  animationDuration: FADE_IN_MS,
  animationTimingFunction: cubicBezier(0.25, 0.46, 0.45, 0.94),
  animationFillMode: 'both',
} as const;
const LEAVE = {
  animationName: { from: HERE, to: away(-SLIDE) },
  animationDuration: FADE_OUT_MS,
  animationTimingFunction: cubicBezier(0.55, 0.09, 0.68, 0.53),
  animationFillMode: 'both',
} as const;

/** A tip in which `{{pencil}}` is replaced by the icon. */
function TipContent({ text }: { text: string }) {
  // "Tap {{pencil}} now" gives "Tap " and " now". Only the first two pieces are used, so text
  // after a second placeholder would not be shown.
  const [before, after] = text.split(PENCIL);
  // Undefined means that there is no placeholder. A placeholder at the very end gives an empty
  // string instead and still takes the icon branch.
  if (after === undefined) {
    return (
      <AppText numberOfLines={2} style={styles.text}>
        {text}
      </AppText>
    );
  }
  return (
    <View style={styles.row}>
      {before !== '' && <AppText style={styles.text}>{before}</AppText>}
      <PencilIcon />
      {after !== '' && <AppText style={styles.text}>{after}</AppText>}
    </View>
  );
}

/** The same pencil as on the nutrition card, where it opens the corrections. */
function PencilIcon() {
  return (
    <Svg aria-hidden width={20} height={20} viewBox="0 0 34 34" style={styles.pencil}>
      <Circle
        cx={17}
        cy={17}
        r={15.5}
        fill={fade(CameraColors.accent, 0.28)}
        stroke={CameraColors.lightAccent}
        strokeWidth={1.6}
      />
      <Path
        d="M10.5 23.5l1.2-4.6 9-9a2.1 2.1 0 0 1 3 0l.5.5a2.1 2.1 0 0 1 0 3l-9 9zM18.6 12l3.5 3.5"
        fill="none"
        stroke="#e0e7ff"
        strokeWidth={1.8}
        strokeLinejoin="round"
      />
      <Path d="M10.5 23.5l.7-2.7 2 2z" fill="#e0e7ff" />
    </Svg>
  );
}

/**
 * Shared by the pill's corners and the glow, so that the light follows the border.
 */
const RADIUS = 16;

const styles = StyleSheet.create({
  pill: {
    width: Math.min(0.86 * CAMERA_WIDTH, 400),
    height: 58,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: RADIUS,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.14)',
    backgroundColor: 'rgba(0,0,0,0.42)',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  text: { fontSize: 13.5, lineHeight: 20, textAlign: 'center', color: 'rgba(255,255,255,0.94)' },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center' },
  pencil: { marginHorizontal: 3 },
});

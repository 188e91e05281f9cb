/*
 * Cross-fades a title with a band of moving dashed lines and a pulsing word, driven by
 * `sessionActive`. Two shared opacities carry the fade, and the title stays mounted throughout,
 * while the band exists only as long as `drawn` is true. When a session ends, the band is
 * therefore kept until the fade back has finished, and only then is `gone` called to release it.
 * Inside the band, one shared offset moves all the strokes, each at its own pace.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  type SharedValue,
  useAnimatedProps,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import Svg, { Path } from 'react-native-svg';

import { RavoColors } from '@/components/ravo/look';
import { AppText } from '@/components/ui/AppText';
import { useDecorativeFrame } from '@/components/ui/useDecorativeFrame';
import { fade } from '@/constants/theme';
import { usePresence } from '@/hooks/usePresence';
import { useReduceMotion } from '@/hooks/useReduceMotion';

/**
 * Reanimated can drive `animatedProps` only on a component wrapped like this.
 */
const AnimatedPath = Animated.createAnimatedComponent(Path);

/** In units of the drawing. */
const RAVO_WAVE_SPEED_PER_MS = 0.06;

/**
 * The paths run from -60 to 440 although the view box spans 0 to 400, so their ends stay out of
 * sight. `speed` multiplies the shared offset and also serves as the React key, so each value has
 * to be unique.
 */
const STROKES = [
  {
    d: 'M-60,12 C0,4 40,20 80,12 S160,4 200,12 S280,20 320,12 S400,4 440,12',
    stroke: fade(RavoColors.accent, 0.45),
    strokeWidth: 1.5,
    strokeDasharray: '10 14',
    speed: 1,
  },
  {
    d: 'M-60,20 C0,28 40,12 80,20 S160,28 200,20 S280,12 320,20 S400,28 440,20',
    stroke: 'rgba(168,85,247,0.35)',
    strokeWidth: 1.2,
    strokeDasharray: '14 10',
    speed: 0.65,
  },
  {
    d: 'M-60,28 C0,22 40,34 80,28 S160,22 200,28 S280,34 320,28 S400,22 440,28',
    stroke: fade(RavoColors.accent, 0.2),
    strokeWidth: 1,
    strokeDasharray: '6 16',
    speed: 1.4,
  },
  {
    d: 'M-60,8 C0,14 40,2 80,8 S160,14 200,8 S280,2 320,8 S400,14 440,8',
    stroke: 'rgba(196,181,253,0.18)',
    strokeWidth: 0.8,
    strokeDasharray: '3 22',
    speed: 2.2,
  },
];

/** The page's title. Waves replace it while a conversation runs. */
export function RavoHeaderCenter({ sessionActive, title }: { sessionActive: boolean; title: string }) {
  const { drawn, gone } = usePresence(sessionActive);
  const titleOpacity = useSharedValue(1);
  const bandOpacity = useSharedValue(0);
  // Without a band there is nothing to fade, and the starting opacities of 1 and 0 already show
  // the title. Since the effect runs only when `sessionActive` changes, `drawn` must already be
  // true in the render in which a session starts.
  useEffect(() => {
    if (!drawn) return;
    const [leaves, comes] = sessionActive ? [titleOpacity, bandOpacity] : [bandOpacity, titleOpacity];
    const finished = (done?: boolean) => {
      'worklet';
      // `done` is false when a newer animation replaces this one, so a session that restarts
      // during the fade keeps its band. The callback runs on the UI thread, hence the hop back to
      // the JavaScript thread for `gone`.
      if (done && !sessionActive) scheduleOnRN(gone);
    };
    leaves.set(withTiming(0, { duration: 250 }));
    // The newcomer starts at 150 ms, while the other still fades until 250 ms, so they overlap for
    // 100 ms. The whole change takes 150 + 400 = 550 ms.
    comes.set(withDelay(150, withTiming(1, { duration: 400 }, finished)));
    // `gone` is a new function at each render.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [sessionActive]);

  const titleStyle = useAnimatedStyle(() => ({ opacity: titleOpacity.get() }));
  const bandStyle = useAnimatedStyle(() => ({ opacity: bandOpacity.get() }));
  return (
    <View style={styles.box}>
      <Animated.View style={titleStyle}>
        <AppText role="heading" weight="bold" numberOfLines={1} style={styles.title}>
          {title}
        </AppText>
      </Animated.View>
      {drawn && (
        <Animated.View aria-hidden style={[styles.band, bandStyle]}>
          <Band pulses={sessionActive} />
        </Animated.View>
      )}
    </View>
  );
}

function Band({ pulses }: { pulses: boolean }) {
  const still = useReduceMotion();
  const offset = useSharedValue(0);
  const word = useSharedValue(0.6);
  useDecorativeFrame((ms) => {
    'worklet';
    // Advancing by elapsed time keeps the speed the same at any frame rate. After one second the
    // offset has grown by 60, which shifts the stroke of speed 1 by 60 units and that of speed
    // 0.65 by 39.
    offset.set(offset.get() + ms * RAVO_WAVE_SPEED_PER_MS);
  }, !still);
  useEffect(() => {
    if (!pulses || still) return;
    const pulse = { duration: 2000 };
    // Each round starts and ends at 0.6, the initial opacity, so the endless repetition has no
    // jump. One round lasts 4 seconds. With reduced motion the word simply stays at 0.6.
    word.set(withRepeat(withSequence(withTiming(1, pulse), withTiming(0.6, pulse)), -1));
  }, [pulses, still, word]);
  const wordStyle = useAnimatedStyle(() => ({ opacity: word.get() }));
  return (
    <>
      <Svg
        width="100%"
        height="100%"
        viewBox="0 0 400 40"
        preserveAspectRatio="xMidYMid slice"
        style={StyleSheet.absoluteFill}
      >
        {STROKES.map((stroke) => (
          <Stroke key={stroke.speed} offset={offset} {...stroke} />
        ))}
      </Svg>
      <Animated.View style={wordStyle}>
        <AppText weight="bold" style={styles.word}>
          RAVO
        </AppText>
      </Animated.View>
    </>
  );
}

function Stroke({ offset, speed, ...path }: { offset: SharedValue<number> } & (typeof STROKES)[number]) {
  // The offset is never reset: the dash patterns differ in length, so a reset would be a visible jump.
  const animatedProps = useAnimatedProps(() => ({ strokeDashoffset: -offset.get() * speed }));
  return <AnimatedPath {...path} strokeLinecap="round" fill="none" animatedProps={animatedProps} />;
}

const styles = StyleSheet.create({
  box: { flex: 1, height: 28, alignItems: 'center', justifyContent: 'center' },
  title: { fontSize: 16, lineHeight: 24, letterSpacing: 1.5, color: 'rgba(255,255,255,0.9)' },
  band: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  word: {
    fontSize: 13,
    lineHeight: 20,
    letterSpacing: 4,
    color: 'rgba(200,190,255,0.9)',
    textShadowColor: 'rgba(139,92,246,0.6)',
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 8,
  },
});

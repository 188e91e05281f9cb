/*
 * Shows the day's progress as a glass of water in front of a small sea, with a pill of text and a
 * thin bar. Two stores drive the motion: sensor readings update the swing, and a timer combines
 * the swing with the wanted level into the next scene. The water and the background subscribe to
 * that scene themselves, so this component does not render on a tick. Motion needs the page in
 * front and reduced motion switched off; otherwise the timer, the sensor and the breathing all
 * stop.
 */
import { LinearGradient as Gradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { Defs, LinearGradient, Path, Stop } from 'react-native-svg';

import { AppText } from '@/components/ui/AppText';
import {
  CupFront,
  CupLayer,
  CupPlaceProvider,
  GLASS,
  InGlass,
  useDrawingId,
} from '@/components/ui/cup-parts';
import { pageMoving } from '@/components/ui/page-moving';
import { AT_REST, firstScene, nextScene, SENSOR_MS, swung, TICK_MS } from '@/components/water/hero-motion';
import { HeroBackground } from '@/components/water/HeroBackground';
import { HeroWater } from '@/components/water/HeroWater';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';
import { onMotion } from '@/lib/platform/motion-sensor';
import { clamp } from '@/lib/utils/clamp';
import { createStore } from '@/lib/utils/store';
import { CUP, CUP_FILL_STOPS } from '@/lib/water/cup-geometry';
import type { HydrationStatus } from '@/lib/water/hydration';

/**
 * Three colours per scheme, spread diagonally from the top left to the bottom right of the card.
 */
const WATER = {
  light: ['#7dd3fc', '#1d6fd8', '#1e3a8a'],
  dark: ['#1e3a5f', '#0c2340', '#050f1f'],
} as const;

interface Props {
  status: HydrationStatus;
  /** Whether the day's data has been loaded. */
  known: boolean;
  /** Whether the page is in front. Otherwise the water does not move. */
  running: boolean;
}

/** A glass that fills through the day. Its water follows the movements of the phone. */
export function HydrationHero({ status, known, running }: Props) {
  const t = useTexts();
  const scheme = useColorScheme() === 'dark' ? 'dark' : 'light';
  const window = useWindowDimensions();
  const still = useReduceMotion();
  // `still` is passed on separately because the two reasons for standing still differ: with
  // reduced motion the water must jump to its level, while on a page in the background it simply
  // pauses.
  const moves = running && !still;
  const scene = useScene(status.fill, moves, still);

  // The bar and the pill take their values straight from the status, whereas the glass gets its
  // level through the scene. They can therefore differ for a while after a drink.
  const { fill, pct, goalReached, overHydrated } = status;
  // Height beyond 667 points. It is negative on shorter windows, which the clamps below take care
  // of.
  const spare = window.height - 667;
  // Grows from 0.8 to 1 over 185 points of spare height. A window 667 high gives 0.8 and a glass
  // of 96 by 170. One 852 high gives 1 and the full 120 by 212. Beyond those heights the size
  // stays the same.
  const scale = clamp((spare / 185) * 0.2 + 0.8, 0.8, 1);
  const size = { width: Math.round(120 * scale), height: Math.round(212 * scale) };
  // False when nothing may move. The styles below then get no animation, and the glow keeps its
  // fixed opacity of 0.6.
  const breath = moves && BREATH;
  return (
    <View
      style={[
        styles.card,
        {
          maxHeight: Math.round(0.4 * window.height),
          paddingTop: clamp(spare * 0.04 + 16, 10, 24),
          paddingBottom: clamp(spare * 0.04 + 20, 14, 28),
        },
      ]}
    >
      <Gradient
        colors={WATER[scheme]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      <HeroBackground scene={scene} />
      <CupPlaceProvider value={{ cup: CUP, size, viewBox: CUP.viewBox }}>
        <View aria-hidden style={size}>
          <Animated.View style={[styles.glow, breath && { ...breath, animationName: GLOW }]} />
          <Animated.View style={[StyleSheet.absoluteFill, breath && { ...breath, animationName: SWELL }]}>
            <Glass />
            <InGlass colors={CUP_FILL_STOPS}>{(color) => <HeroWater {...{ scene, color, moves }} />}</InGlass>
            <CupFront look={GLASS.blue} />
          </Animated.View>
        </View>
      </CupPlaceProvider>
      <View style={styles.pill}>
        <AppText
          size="small"
          weight="bold"
          style={{ color: overHydrated ? '#fca5a5' : goalReached ? '#4ade80' : '#ffffff' }}
        >
          {!known ? '–' : goalReached ? t.waterGoalReached : `${pct}%`}
        </AppText>
      </View>
      <Gradient colors={['rgba(255,255,255,0.22)', 'rgba(255,255,255,0)']} style={styles.sheen} />
      <View style={styles.track}>
        <View
          style={[
            styles.bar,
            {
              width: `${Math.round(fill * 100)}%`,
              backgroundColor: goalReached ? '#4ade80' : 'rgba(255,255,255,0.8)',
            },
          ]}
        />
      </View>
    </View>
  );
}

/**
 * Returns a store with the moving scene. Only the moving parts of the drawing read it, so that a tick renders nothing
 * else.
 */
function useScene(level: number, moves: boolean, still: boolean) {
  // Created once, so the store keeps its identity and the children stay subscribed. It starts
  // empty so that the water can rise to its level, except with reduced motion, where it starts at
  // the level.
  const [scene] = useState(() => createStore(firstScene(still ? level : 0)));
  // Nothing renders from this store. The timer reads it once per tick, so sensor readings cause no
  // renders of their own.
  const [swing] = useState(() => createStore(AT_REST));

  useEffect(() => {
    // The sensor is listened to only while the water moves.
    if (!moves) return;
    const stop = onMotion(SENSOR_MS, (motion) => swing.set((before) => swung(before, motion)));
    return () => {
      // Stops listening before the reset, so that no further reading can replace the resting
      // state.
      stop();
      swing.set(AT_REST);
    };
  }, [moves, swing]);

  // Runs again when the level changes, for example after a drink. The timer is replaced but the
  // scene is kept, so the water goes on from the level now shown instead of starting over.
  useEffect(() => {
    // With reduced motion there is no timer, so this is the only place where a new level reaches
    // the drawing.
    if (still) scene.set((shown) => ({ ...shown, fill: level }));
    if (!moves) return;
    const timer = setInterval(() => {
      // The water pauses while the page scrolls, to leave the computing time to the scrolling.
      if (!pageMoving.get()) scene.set((shown) => nextScene(shown, level, swing.get()));
    }, TICK_MS);
    // Without this, each change of level would leave another timer running and the water would
    // speed up.
    return () => clearInterval(timer);
  }, [moves, still, level, scene, swing]);
  return scene;
}

/** The glass itself, behind the water. */
function Glass() {
  const id = useDrawingId();
  return (
    <CupLayer>
      <Defs>
        <LinearGradient id={id('sheen')} x1={0} y1={0} x2={1} y2={0}>
          <Stop offset={0} stopColor="#ffffff" stopOpacity={0.26} />
          <Stop offset={0.4} stopColor="#ffffff" stopOpacity={0.12} />
          <Stop offset={0.6} stopColor="#ffffff" stopOpacity={0.12} />
          <Stop offset={1} stopColor="#ffffff" stopOpacity={0.08} />
        </LinearGradient>
      </Defs>
      <Path d={CUP.bodyPath} fill={`url(#${id('sheen')})`} />
    </CupLayer>
  );
}

/** The glass and the light behind it slowly swell and shrink. */
const BREATH = {
  animationDuration: 2400,
  animationIterationCount: 'infinite',
  animationDirection: 'alternate',
  animationTimingFunction: 'ease-in-out',
} as const;
/**
 * The swell is slight: a glass 212 high grows by about 4 points. It alternates, so one breath in
 * and out takes 4.8 seconds.
 */
const SWELL = { from: { transform: [{ scale: 1 }] }, to: { transform: [{ scale: 1.018 }] } };
/**
 * Ends at the same scale as `SWELL` and shares its timing, so that the light and the glass grow
 * together.
 */
const GLOW = {
  from: { opacity: 0.45, transform: [{ scale: 1 }] },
  to: { opacity: 0.85, transform: [{ scale: 1.018 }] },
};

/**
 * `overflow: 'hidden'` cuts off the wide shadow of the glow at the card's edge. The sheen lies
 * over the content and therefore lets touches through.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 8, overflow: 'hidden' },
  glow: {
    position: 'absolute',
    top: '20%',
    left: '10%',
    right: '10%',
    bottom: '5%',
    borderRadius: 60,
    opacity: 0.6,
    backgroundColor: 'rgba(56,189,248,0.55)',
    boxShadow: '0 0 50px 30px rgba(56,189,248,0.55)',
  },
  pill: {
    paddingHorizontal: 14,
    paddingVertical: 3,
    borderRadius: 13,
    backgroundColor: 'rgba(0,0,0,0.25)',
  },
  sheen: { position: 'absolute', top: 0, left: 0, right: 0, height: 40, pointerEvents: 'none' },
  track: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 3,
    backgroundColor: 'rgba(255,255,255,0.2)',
  },
  bar: { height: 3 },
});

/*
 * Draws the tour's controls: two pill buttons and the dots that mark the steps. Both buttons wrap
 * their content in one pressable, which handles touch, accessibility and the press scale, so their
 * own code holds only the looks and, for the next button, the idle motion. Movement lives in
 * shared values that effects start and animated styles read, so it runs without rendering the
 * components again. The animations opt out of the system's reduced motion setting; for the endless
 * ones, `still` decides whether they run.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { EASE_IN, EASE_OUT, Never, over } from '@/components/home-tour/timing';
import { AppText } from '@/components/ui/AppText';
import { Reach } from '@/components/ui/Reach';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Icon } from '@/components/ui/Icon';
import { BRAND, fade } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface ButtonProps {
  /**
   * Serves twice: as the accessible name of the pressable and as the text in the pill.
   */
  label: string;
  onPress: () => void;
  disabled?: boolean;
}

/** A button that shrinks a little while it is pressed. */
function PressPill({ label, disabled, onPress, children }: ButtonProps & { children: ReactNode }) {
  // The press shrinks to 0.94 in 90 ms and the release springs back. Critical damping would be 2 ·
  // √(240 · 0.6) = 24, so a damping of 12 lets the button swing slightly past 1 before it rests.
  const scale = useSharedValue(1);
  const style = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      disabled={disabled}
      hitSlop={6}
      onPress={onPress}
      onPressIn={() => scale.set(withTiming(0.94, over(90, EASE_IN)))}
      onPressOut={() =>
        scale.set(withSpring(1, { damping: 12, stiffness: 240, mass: 0.6, reduceMotion: Never }))
      }
    >
      <Reach x={6} y={6} />
      <Animated.View style={style}>{children}</Animated.View>
    </Pressable>
  );
}

/** Draws attention: the button slowly grows and shrinks, and a light sweeps over it. `still` turns both off. */
export function NextButton({ still, ...button }: ButtonProps & { still: boolean }) {
  const breath = useSharedValue(1);
  useEffect(() => {
    // Setting a plain number replaces the endless animation, so a change of `still` also stops a
    // button that is already moving.
    if (still) return breath.set(1);
    const breathe = (scale: number) => withTiming(scale, over(1100, Easing.inOut(Easing.sin)));
    // -1 repeats without end. `false` suits a sequence that returns to 1 by itself: each round of
    // 2200 ms starts where the last one ended, without a jump.
    breath.set(withRepeat(withSequence(Never, breathe(1.04), breathe(1)), -1, false, undefined, Never));
  }, [still, breath]);

  const breathing = useAnimatedStyle(() => ({ transform: [{ scale: breath.get() }] }));
  // Maps the scale to the strength of the shadow: 1 gives 0.22, 1.02 gives 0.35 and 1.04 gives
  // 0.48. The divisor 0.04 is the growth set in the effect, so both must change together.
  const glowing = useAnimatedStyle(() => ({ opacity: 0.22 + ((breath.get() - 1) / 0.04) * 0.26 }));
  return (
    <PressPill {...button}>
      <Animated.View style={breathing}>
        <Animated.View
          style={[StyleSheet.absoluteFill, styles.shadow, { boxShadow: `0 4px 10px ${BRAND[0]}` }, glowing]}
        />
        <BrandGradient colors={BRAND} style={styles.pill}>
          <AppText tone="onAccent" size="small" weight="semiBold">
            {button.label}
          </AppText>
          {!still && <LightSweep />}
        </BrandGradient>
      </Animated.View>
    </PressPill>
  );
}

/**
 * The ends are white with no opacity, so that only the opacity changes across the band and not its
 * hue.
 */
const SHINE = ['#ffffff00', fade('#ffffff', 0.5), '#ffffff00'] as const;

function LightSweep() {
  // 140 is used until the first layout reports the real width.
  const [width, setWidth] = useState(140);
  const sweep = useSharedValue(0);
  useEffect(() => {
    // One pass takes about 2.5 s: 950 ms of movement, 1550 ms of rest, then a return within 1 ms.
    // The band rests beyond the right edge, where the pill clips it, so the return is not noticed.
    const pass = withSequence(
      Never,
      withTiming(1, over(950)),
      withDelay(1550, withTiming(0, over(1)), Never),
    );
    sweep.set(withRepeat(pass, -1, false, undefined, Never));
  }, [sweep]);
  // At a width of 100 the band travels from -80 to 110, outside the pill at both ends. The shift
  // comes before the rotation, so the path stays horizontal although the band is tilted.
  const style = useAnimatedStyle(() => ({
    transform: [{ translateX: width * (1.9 * sweep.get() - 0.8) }, { rotate: '18deg' }],
  }));
  return (
    <View
      style={[StyleSheet.absoluteFill, styles.through]}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      <Animated.View style={[styles.band, { width: Math.max(40, 0.42 * width) }, style]}>
        <LinearGradient
          colors={SHINE}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
    </View>
  );
}

/**
 * `disabled` acts twice: the pressable ignores touches, and the pill fades.
 */
export function PrevButton(button: ButtonProps) {
  const { accentText } = useColors();
  return (
    <PressPill {...button}>
      <View
        style={[
          styles.pill,
          styles.outline,
          { borderColor: fade(accentText, 0.45) },
          button.disabled && styles.off,
        ]}
      >
        <Icon name="chevron-left" size={9} color={accentText} />
        <AppText tone="accent" size="small" weight="semiBold">
          {button.label}
        </AppText>
      </View>
    </PressPill>
  );
}

/** One step of the tour; the current one is a short bar. */
export function StepDot({ active }: { active: boolean }) {
  const { tint } = useColors();
  const [width, opacity] = active ? [18, 1] : [6, 0.35];
  // Starts at the value for the first render, so a new dot does not animate. Later changes of
  // `active` glide from the current size to 18 or 6; at 6 the width equals the height and the dot
  // is round.
  const size = useSharedValue(width);
  const strength = useSharedValue(opacity);
  useEffect(() => {
    size.set(withTiming(width, over(220, EASE_OUT)));
    strength.set(withTiming(opacity, over(220)));
  }, [size, strength, width, opacity]);
  const style = useAnimatedStyle(() => ({ width: size.get(), opacity: strength.get() }));
  return <Animated.View style={[styles.dot, { backgroundColor: tint }, style]} />;
}

/**
 * `overflow` on the pill clips the light sweep. The shadow lies outside the pill, as its sibling,
 * or it would be clipped too. The band reaches 12 beyond the top and bottom to leave room for its
 * tilt.
 */
const styles = StyleSheet.create({
  pill: {
    height: 36,
    borderRadius: 18,
    paddingHorizontal: 18,
    overflow: 'hidden',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
  },
  outline: { borderWidth: 1.2, paddingHorizontal: 16 },
  off: { opacity: 0.35 },
  shadow: { borderRadius: 18 },
  through: { pointerEvents: 'none' },
  band: { position: 'absolute', top: -12, bottom: -12, left: 0 },
  dot: { height: 6, borderRadius: 3 },
});

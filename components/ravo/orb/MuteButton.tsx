/*
 * Draws a small switch whose look follows a single animated number, `level`: 0 is plain, 1 is
 * fully red. The effect moves `level` whenever `isMuted` changes, and the animated style turns it
 * into the background, the border and the glow. The muted state itself belongs to the parent, and
 * a press only calls `onPress`.
 */
import { useEffect } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';

import { RavoColors } from '@/components/ravo/look';
import { texts } from '@/components/ravo/texts';
import { Reach } from '@/components/ui/Reach';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useTexts } from '@/hooks/useTexts';

const RED = '#ef4444';
const PULSE = { duration: 1200 };

/** Switches the reading of replies on and off. The button glows red while Ravo is muted. */
export function MuteButton({ isMuted, onPress }: { isMuted: boolean; onPress: () => void }) {
  const t = useTexts(texts);
  const still = useReduceMotion();
  // Starts at the right end, so that a button mounted while muted is red from the first frame.
  const level = useSharedValue(isMuted ? 1 : 0);
  useEffect(() => {
    if (!isMuted) {
      // Replaces the endless pulse and fades from whatever level it had reached, for example from
      // 0.6 down to 0.
      level.set(withTiming(0, { duration: 300 }));
      return;
    }
    // Full red at once. With reduced motion it stays like this, otherwise the pulse starts from
    // here.
    level.set(1);
    // One round takes 2.4 seconds, down to 0.35 and back to 1, and -1 repeats it without end. As
    // each round ends where it began, there is no jump.
    if (!still) level.set(withRepeat(withSequence(withTiming(0.35, PULSE), withTiming(1, PULSE)), -1));
  }, [isMuted, still, level]);

  const look = useAnimatedStyle(() => {
    const m = level.get();
    // The glow's opacity does not follow `level`, so it goes out at once on unmuting while the
    // colours still fade. Its blur does follow: 12 px at level 1 and 4.2 px at 0.35.
    const glow = isMuted ? 0.8 : 0;
    return {
      backgroundColor: interpolateColor(m, [0, 1], ['rgba(255,255,255,0.05)', 'rgba(239,68,68,0.35)']),
      borderColor: interpolateColor(m, [0, 1], ['rgba(255,255,255,0.35)', RED]),
      boxShadow: `0 0 ${(12 * m).toFixed(1)}px rgba(239,68,68,${glow})`,
    };
  });
  return (
    <Pressable
      role="switch"
      aria-label={t.mute}
      aria-checked={isMuted}
      hitSlop={{ top: 4, bottom: 12, left: 12, right: 12 }}
      onPress={onPress}
      style={styles.place}
    >
      <Reach x={8} y={8} />
      <Animated.View style={[styles.button, look]}>
        <Svg width={14} height={14} viewBox="0 0 20 20">
          {isMuted ? <MutedIcon /> : <SpeakerIcon />}
        </Svg>
      </Animated.View>
    </Pressable>
  );
}

/**
 * The loudspeaker's body, shared by both icons so that only the waves or the cross change. The
 * coordinates refer to the 20 by 20 view box of the `Svg` around them.
 */
const CONE = 'M2 7.5h3.5L10 3.5v13L5.5 12.5H2z';

function SpeakerIcon() {
  return (
    <>
      <Path d={CONE} fill={RavoColors.muted} />
      <Path
        d="M13 7q2 3 0 6M15.5 4.5q4 5.5 0 11"
        stroke={RavoColors.muted}
        strokeWidth={1.6}
        strokeLinecap="round"
        fill="none"
      />
    </>
  );
}

function MutedIcon() {
  return (
    <>
      <Path d={CONE} fill={RavoColors.error} />
      <Path
        d="M13 7.5l5 5M18 7.5l-5 5"
        stroke={RavoColors.error}
        strokeWidth={1.8}
        strokeLinecap="round"
        fill="none"
      />
    </>
  );
}

const styles = StyleSheet.create({
  // Below the middle of the orb, which people tap to interrupt Ravo.
  place: { position: 'absolute', bottom: 38 },
  button: {
    width: 28,
    height: 28,
    borderRadius: 14,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

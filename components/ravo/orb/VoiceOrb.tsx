/*
 * Stacks the orb out of layers: a glow, a ring, a pressable disc with the clipped drawing, and an
 * overlay with status, countdown and buttons. The state picks the colours, the motion of the
 * layers and the drawing, which is either the waves or the thinking scene. This component keeps no
 * conversation state of its own; it reports presses through callbacks and remembers only the time
 * of the last press on the disc.
 */
import { useId, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import Svg, { Circle, ClipPath, Defs, G, RadialGradient, Stop } from 'react-native-svg';

import { getColors, RavoColors } from '@/components/ravo/look';
import { MuteButton } from '@/components/ravo/orb/MuteButton';
import { OrbWaves } from '@/components/ravo/orb/OrbWaves';
import { ORB_CENTER, ORB_SIZE } from '@/components/ravo/orb/shapes';
import { ThinkingScene } from '@/components/ravo/orb/ThinkingScene';
import { useOrbMotion } from '@/components/ravo/orb/useOrbMotion';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { Live } from '@/components/ui/Live';
import { Reach } from '@/components/ui/Reach';
import type { RavoState } from '@/lib/ravo/types';

const BOX = 190;
const RING = 170;
const GLOW = 210;
/**
 * Leaves 4 points to the edge of the 130-point drawing, enough for the rim's stroke, which reaches
 * 0.75 beyond this radius.
 */
const INNER_RADIUS = 61;
const BACK = '#0a0a1a';
/** A second tap within this time is ignored, because it would undo the first. */
const DOUBLE_TAP_MS = 350;

interface Props {
  state: RavoState;
  /**
   * `press` does not look at `pressLabel`, so the handler has to cope with being called while the
   * label is absent.
   */
  onPress: () => void;
  /** Describes what a press does. Absent while it does nothing. */
  pressLabel?: string;
  /**
   * Shown on the orb, and also the disc's accessible name when there is no `pressLabel`.
   */
  statusText?: string;
  isError?: boolean;
  /** In seconds; 0 hides the countdown. */
  autoEndCountdown?: number;
  /**
   * Without this, neither of the two buttons appears while listening, even if `onStop` is given.
   */
  onCancel?: () => void;
  /**
   * If absent, the stop button calls `onCancel` instead.
   */
  onStop?: () => void;
  cancelLabel?: string;
  stopLabel?: string;
  isMuted?: boolean;
  /**
   * Without this there is no mute button in any state.
   */
  onToggleMute?: () => void;
}

/** The orb in the middle of Ravo's page. It shows what the conversation is doing, and a press controls it. */
export function VoiceOrb({
  state,
  onPress,
  pressLabel,
  statusText,
  isError = false,
  autoEndCountdown = 0,
  onCancel,
  onStop,
  cancelLabel,
  stopLabel,
  isMuted = false,
  onToggleMute,
}: Props) {
  const colors = getColors(state);
  const motion = useOrbMotion(state);
  // Ids from `useId` differ between instances, so two orbs in one web page cannot pick up each
  // other's clip path or gradient.
  const clip = useId();
  const shade = useId();
  // Swaps the waves for the thinking scene and dashes the ring, as the turn of an unbroken circle
  // could not be seen. The swap unmounts the other drawing, so the waves begin again at phase 0
  // after thinking, and the scene's clock begins at 0 each time.
  const thinking = state === 'thinking';
  // A ref, because a press needs no new render. Starting at 0 lets the first press through, as the
  // current time is far more than 350 ms past it.
  const lastPress = useRef(0);
  const press = () => {
    const earlier = lastPress.current;
    // Recorded for ignored taps too, so the pause is measured from the latest tap. Of three taps
    // 300 ms apart only the first calls `onPress`, although the third comes 600 ms after it.
    lastPress.current = Date.now();
    if (lastPress.current - earlier > DOUBLE_TAP_MS) onPress();
  };
  // While idle the button appears only when muted, so that the sound can be turned on again;
  // otherwise it belongs to speaking.
  const showsMute = state === 'speaking' || (state === 'idle' && isMuted);

  // Later children lie on top. The overlay covers the disc, so it and its status text let touches
  // pass, while the two action buttons inside it still take theirs. The mute button comes last and
  // stays above the overlay.
  return (
    <View style={styles.box}>
      <Animated.View style={[styles.glow, { backgroundColor: colors.glow }, motion.glow]} />
      <Animated.View style={[styles.ring, motion.ring]}>
        <Svg width={RING} height={RING} viewBox="0 0 170 170">
          <Circle
            cx={85}
            cy={85}
            r={75}
            stroke={colors.outer}
            strokeWidth={2}
            strokeDasharray={thinking ? '20 10' : undefined}
            fill="none"
          />
          {thinking && (
            <Circle
              cx={85}
              cy={85}
              r={81}
              stroke={colors.outer}
              strokeWidth={1}
              strokeDasharray="8 16"
              strokeOpacity={0.5}
              fill="none"
            />
          )}
        </Svg>
      </Animated.View>
      {/* Only the drawing changes its size, not the touch area. */}
      <Pressable
        role="button"
        aria-label={pressLabel ?? statusText}
        aria-disabled={!pressLabel}
        onPress={press}
        style={styles.disc}
      >
        <Animated.View style={motion.orb}>
          <Svg width={ORB_SIZE} height={ORB_SIZE} viewBox={`0 0 ${ORB_SIZE} ${ORB_SIZE}`}>
            <Defs>
              <ClipPath id={clip}>
                <Circle cx={ORB_CENTER} cy={ORB_CENTER} r={INNER_RADIUS} />
              </ClipPath>
              <RadialGradient id={shade}>
                <Stop offset="0.4" stopColor={BACK} stopOpacity={0.75} />
                <Stop offset="1" stopColor={BACK} stopOpacity={0} />
              </RadialGradient>
            </Defs>
            <Circle cx={ORB_CENTER} cy={ORB_CENTER} r={INNER_RADIUS} fill={BACK} fillOpacity={0.85} />
            <G clipPath={`url(#${clip})`}>
              {thinking ? <ThinkingScene colors={colors} /> : <OrbWaves state={state} />}
            </G>
            {/* Dims the waves behind the text. */}
            {!thinking && <Circle cx={ORB_CENTER} cy={ORB_CENTER} r={INNER_RADIUS} fill={`url(#${shade})`} />}
            <Circle
              cx={ORB_CENTER}
              cy={ORB_CENTER}
              r={INNER_RADIUS}
              stroke={colors.c1}
              strokeWidth={1.5}
              strokeOpacity={0.3}
              fill="none"
            />
          </Svg>
        </Animated.View>
      </Pressable>
      <View style={styles.overlay}>
        <Live style={styles.through}>
          {statusText ? (
            <AppText weight="medium" style={[styles.status, isError && styles.error]}>
              {statusText}
            </AppText>
          ) : null}
        </Live>
        {autoEndCountdown > 0 && <AppText style={styles.countdown}>{`${autoEndCountdown}s`}</AppText>}
        {state === 'listening' && onCancel && (
          <View style={styles.actions}>
            <Action label={cancelLabel} onPress={onCancel} />
            <Action label={stopLabel} onPress={onStop ?? onCancel} main />
          </View>
        )}
      </View>
      {onToggleMute && showsMute && <MuteButton isMuted={isMuted} onPress={onToggleMute} />}
    </View>
  );
}

interface ActionProps {
  /**
   * Serves as both the caption and the accessible name; without it the button has neither.
   */
  label?: string;
  onPress: () => void;
  /** Whether this is the button that sends what was said. */
  main?: boolean;
}

/**
 * The main button shows two bars on a filled circle, the other a cross on a dark one. The circle
 * is 26 points wide, and `hitSlop` widens the touch area beyond the 40-point column.
 */
function Action({ label, onPress, main = false }: ActionProps) {
  return (
    <Pressable role="button" aria-label={label} hitSlop={6} onPress={onPress} style={styles.action}>
      <Reach x={6} y={4} />
      <View style={[styles.circle, main && styles.mainCircle]}>
        {main ? (
          <>
            <View style={styles.bar} />
            <View style={styles.bar} />
          </>
        ) : (
          <Icon name="times" size={12} color={RavoColors.text} />
        )}
      </View>
      {label ? <AppText style={[styles.caption, main && styles.mainCaption]}>{label}</AppText> : null}
    </Pressable>
  );
}

/**
 * Spread into the status, countdown and caption styles to set their text off from the moving
 * drawing.
 */
const shadow = {
  textShadowColor: 'rgba(0,0,0,0.85)',
  textShadowOffset: { width: 0, height: 1 },
  textShadowRadius: 5,
};

/**
 * Glow and ring are positioned absolutely and centred by calculation: (190 - 210) / 2 = -10 lets
 * the glow reach 10 points beyond the box on each side, and (190 - 170) / 2 = 10 insets the ring.
 * Neither takes touches.
 */
const styles = StyleSheet.create({
  box: { width: BOX, height: BOX, alignItems: 'center', justifyContent: 'center' },
  glow: {
    position: 'absolute',
    left: (BOX - GLOW) / 2,
    top: (BOX - GLOW) / 2,
    width: GLOW,
    height: GLOW,
    borderRadius: GLOW / 2,
    pointerEvents: 'none',
  },
  ring: { position: 'absolute', left: (BOX - RING) / 2, top: (BOX - RING) / 2, pointerEvents: 'none' },
  disc: { width: ORB_SIZE, height: ORB_SIZE, borderRadius: ORB_SIZE / 2 },
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  // Lets touches reach the orb beneath the text.
  through: { pointerEvents: 'none' },
  status: {
    maxWidth: 116,
    fontSize: 13,
    lineHeight: 18,
    textAlign: 'center',
    color: 'rgba(255,255,255,0.85)',
    ...shadow,
  },
  // Smaller, because some errors need four lines above the mute button.
  error: { fontSize: 12, lineHeight: 15, color: RavoColors.error },
  countdown: {
    fontSize: 10,
    lineHeight: 14,
    color: RavoColors.muted,
    fontVariant: ['tabular-nums'],
    pointerEvents: 'none',
    ...shadow,
  },
  actions: { flexDirection: 'row', gap: 18, marginTop: 4 },
  action: { width: 40, alignItems: 'center', gap: 2 },
  circle: {
    width: 26,
    height: 26,
    borderRadius: 13,
    borderWidth: 1.5,
    borderColor: 'rgba(255,255,255,0.55)',
    backgroundColor: 'rgba(10,10,26,0.6)',
    flexDirection: 'row',
    gap: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
  mainCircle: { backgroundColor: RavoColors.text, borderColor: RavoColors.text },
  bar: { width: 3, height: 10, borderRadius: 1, backgroundColor: '#1f2937' },
  caption: { fontSize: 11, lineHeight: 14, color: RavoColors.muted, ...shadow },
  mainCaption: { color: 'rgba(255,255,255,0.9)' },
});

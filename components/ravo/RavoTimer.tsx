/*
 * Shows a countdown pill that tells a tap from a three-second hold. Pressing down starts a timeout
 * and a filling bar together, releasing early cancels both, and a completed hold ends the
 * conversation. Independently of this, a chain of timeouts rotates the pill's text between the
 * time and two hints. The countdown itself is not kept here: `timeLeft` has to be updated by the
 * parent.
 */
import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated, {
  FadeIn,
  FadeOut,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { texts } from '@/components/ravo/texts';
import { AppText } from '@/components/ui/AppText';
import { Reach } from '@/components/ui/Reach';
import { fmt } from '@/constants/i18n';
import { Radius } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

const HOLD_MS = 3000;

/** The texts that the pill shows in turn, each with its duration in ms. */
const CYCLE = [
  ['time', 3000],
  ['addMinute', 2000],
  ['time', 3000],
  ['holdToEnd', 2000],
] as const;

interface Props {
  /** In seconds. */
  timeLeft: number;
  isActive: boolean;
  isExpiringSoon: boolean;
  onPress: () => void;
  /** Called after a long hold. */
  onTerminate: () => void;
}

/** The conversation's remaining time. A tap adds a minute, a long hold ends the conversation. */
export function RavoTimer({ isActive, ...pill }: Props) {
  // At zero the pill is unmounted, which plays its fade-out and discards the step and the hold.
  // The next conversation starts with a fresh pill.
  return isActive && pill.timeLeft > 0 ? <Pill {...pill} /> : null;
}

function Pill({ timeLeft, isExpiringSoon, onPress, onTerminate }: Omit<Props, 'isActive'>) {
  const t = useTexts(texts);
  const [step, setStep] = useState(0);
  const [holding, setHolding] = useState(false);
  const hold = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** Set by a long hold, so that its release does not count as a tap. */
  const ended = useRef(false);
  const filled = useSharedValue(0);
  const fill = useAnimatedStyle(() => ({ width: `${filled.get()}%` }));

  // Each step lasts a different time, so each schedules only its successor. The remainder wraps
  // step 3 back to 0, and a full round takes 3 + 2 + 3 + 2 = 10 seconds.
  useEffect(() => {
    const timer = setTimeout(() => setStep((step + 1) % CYCLE.length), CYCLE[step][1]);
    return () => clearTimeout(timer);
  }, [step]);
  // If the pill disappears during a hold, for instance because the time runs out, `onTerminate`
  // must not fire afterwards.
  useEffect(() => () => clearTimeout(hold.current), []);

  // Runs when a hold completes and again at its release, which is harmless because clearing a
  // finished timeout does nothing. Setting 0 directly replaces the running animation, so the bar
  // empties at once.
  const letGo = () => {
    clearTimeout(hold.current);
    filled.set(0);
    setHolding(false);
  };
  const begin = () => {
    setHolding(true);
    // The bar uses the same duration as the timeout below, so it is full just when the
    // conversation ends.
    filled.set(withTiming(100, { duration: HOLD_MS }));
    hold.current = setTimeout(() => {
      ended.current = true;
      letGo();
      onTerminate();
    }, HOLD_MS);
  };

  // Expects whole seconds: 125 gives 2 minutes and 5 seconds left over, padded to `2:05`.
  const time = fmt(t.timer, {
    time: `${Math.floor(timeLeft / 60)}:${String(timeLeft % 60).padStart(2, '0')}`,
  });
  const [says] = CYCLE[step];
  // A hold turns the pill red even with plenty of time left, and the text stays on the time while
  // the steps go on underneath.
  const urgent = isExpiringSoon || holding;
  return (
    <Animated.View entering={FadeIn.duration(300)} exiting={FadeOut.duration(250)}>
      <Pressable
        role="button"
        aria-label={`${time}. ${t.addMinute}. ${t.holdToEnd}`}
        onPressIn={begin}
        onPressOut={letGo}
        // A tap is handled here, because screen readers press without touch events.
        onPress={() => !ended.current && onPress()}
        style={[styles.pill, urgent && styles.urgent, holding && styles.holding]}
      >
        <Reach y={9} />
        <Animated.View style={[styles.fill, fill]} />
        <AppText weight="semiBold" style={[styles.text, urgent && styles.urgentText]}>
          {says === 'time' || holding ? time : t[says]}
        </AppText>
      </Pressable>
    </Animated.View>
  );
}

const GREEN = '74,222,128';
const RED = '248,113,113';

const styles = StyleSheet.create({
  pill: {
    width: 114,
    height: 28,
    borderWidth: 1,
    borderRadius: Radius.row,
    alignItems: 'center',
    justifyContent: 'center',
    borderColor: `rgba(${GREEN},0.4)`,
    backgroundColor: `rgba(${GREEN},0.06)`,
    boxShadow: `0 0 8px rgba(${GREEN},0.25)`,
  },
  urgent: {
    borderColor: `rgba(${RED},0.5)`,
    backgroundColor: `rgba(${RED},0.08)`,
    boxShadow: `0 0 8px rgba(${RED},0.3)`,
  },
  holding: { borderColor: `rgb(${RED})` },
  fill: {
    position: 'absolute',
    left: 0,
    top: 0,
    bottom: 0,
    borderRadius: Radius.row - 1,
    backgroundColor: `rgba(${RED},0.2)`,
  },
  text: { fontSize: 12, lineHeight: 17, fontVariant: ['tabular-nums'], color: `rgba(${GREEN},0.85)` },
  urgentText: { color: `rgb(${RED})` },
});

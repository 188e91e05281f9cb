import { useEffect, useState } from 'react';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { FabWaves } from '@/components/ravo/FabWaves';
import { WaveWordMorph } from '@/components/ravo/WaveWordMorph';
import { AppText } from '@/components/ui/AppText';
import { useRavoSession } from '@/hooks/useRavoSession';

const SWAP_MS = 3500;
const FADE = { duration: 380 };

interface Props {
  waveWidth: number;
  waveHeight: number;
  /** Font size of the remaining time. */
  timeFontSize?: number;
  /** Lets the waves change into "RAVO" and "AI" now and then. */
  morphToWord?: boolean;
  /** Whether the user sees the button. The waves pause while it is false. */
  inFront?: boolean;
}

/**
 * The white content of the voice buttons. While a conversation is kept, its remaining time alternates with
 * the waves.
 */
export function RavoFabContent({ waveWidth, waveHeight, timeFontSize, morphToWord = false, inFront }: Props) {
  const { isActive } = useRavoSession();
  const waves = <FabWaves width={waveWidth} height={waveHeight} inFront={inFront} />;
  if (isActive) return <Turns time={<TimeLeft size={timeFontSize} />} waves={waves} />;
  return morphToWord ? <WaveWordMorph width={waveWidth} height={waveHeight} /> : waves;
}

function Turns({ time, waves }: { time: React.ReactElement; waves: React.ReactElement }) {
  const [showTime, setShowTime] = useState(false);
  const opacity = useSharedValue(1);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  useEffect(() => {
    const swap = () => {
      setShowTime((shown) => !shown);
      opacity.set(withTiming(1, FADE));
    };
    const timer = setInterval(() => {
      opacity.set(
        withTiming(0, FADE, (finished) => {
          'worklet';
          if (finished) scheduleOnRN(swap);
        }),
      );
    }, SWAP_MS);
    return () => clearInterval(timer);
  }, [opacity]);
  return <Animated.View style={fading}>{showTime ? time : waves}</Animated.View>;
}

function TimeLeft({ size = 14 }: { size?: number }) {
  const { mmss, expiringSoon } = useRavoSession();
  return (
    <AppText
      weight="bold"
      style={{
        fontSize: size,
        letterSpacing: 0.3,
        fontVariant: ['tabular-nums'],
        color: expiringSoon ? '#fca5a5' : 'rgba(255,255,255,0.95)',
      }}
    >
      {mmss}
    </AppText>
  );
}

/*
 * Lets every state of a conversation be seen without one taking place. A single `state` feeds the
 * header, both bridges, the orb and the chips, so they cannot disagree. Pressing the orb steps
 * through the states, and a chip jumps straight to one. Mute and the timer have their own state
 * and are left alone when the conversation state changes.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { RavoColors } from '@/components/ravo/look';
import { NeuralBridge } from '@/components/ravo/orb/NeuralBridge';
import { VoiceOrb } from '@/components/ravo/orb/VoiceOrb';
import { RavoHeaderCenter } from '@/components/ravo/RavoHeaderCenter';
import { RavoTimer } from '@/components/ravo/RavoTimer';
import { Chip } from '@/components/ui/Chip';
import { Radius, Space } from '@/constants/theme';
import { AlwaysDark } from '@/hooks/useTheme';
import { restsOffScreen } from '@/lib/platform/off-screen';
import type { RavoState } from '@/lib/ravo/types';

/**
 * The order matters: it is the order in which presses on the orb move on, and that of the chips.
 */
const STATES: readonly RavoState[] = ['idle', 'preparing', 'listening', 'thinking', 'speaking'];

/** The orb and its lines in each state of a conversation. */
export function RavoSamples() {
  const [state, setState] = useState<RavoState>('thinking');
  const [isMuted, setMuted] = useState(false);
  // No clock runs here, so the time moves only by presses. Terminating sets 30, which is within
  // the limit of 60 and shows the timer as expiring soon; a press then adds 60, and at 90 it looks
  // normal again.
  const [seconds, setSeconds] = useState(90);
  // The remainder closes the circle: 'speaking' is index 4, and (4 + 1) % 5 is 0, so 'idle'
  // follows.
  const next = () => setState(STATES[(STATES.indexOf(state) + 1) % STATES.length]);
  // The header counts any state but 'idle' as an active session, and the orb gets a countdown of
  // 15 only while listening. Pressing the orb and stopping it both move one state on, whereas
  // cancelling returns to 'idle'.
  return (
    <AlwaysDark>
      <View style={styles.page}>
        <View style={styles.header}>
          <RavoHeaderCenter sessionActive={state !== 'idle'} title="Zuruvuz Ravo" />
        </View>
        <View style={styles.row}>
          <NeuralBridge direction="left" state={state} />
          <VoiceOrb
            state={state}
            statusText={state}
            pressLabel="next"
            onPress={next}
            autoEndCountdown={state === 'listening' ? 15 : 0}
            onCancel={() => setState('idle')}
            onStop={next}
            cancelLabel="Cancel"
            stopLabel="Done"
            isMuted={isMuted}
            onToggleMute={() => setMuted(!isMuted)}
          />
          <NeuralBridge direction="right" state={state} />
        </View>
        <RavoTimer
          isActive
          timeLeft={seconds}
          isExpiringSoon={seconds <= 60}
          onPress={() => setSeconds(seconds + 60)}
          onTerminate={() => setSeconds(30)}
        />
        <View style={styles.row}>
          {STATES.map((name) => (
            <Chip key={name} label={name} selected={name === state} onPress={() => setState(name)} />
          ))}
        </View>
      </View>
    </AlwaysDark>
  );
}

const styles = StyleSheet.create({
  page: {
    alignItems: 'center',
    gap: Space.m,
    padding: Space.m,
    borderRadius: Radius.card,
    backgroundColor: RavoColors.page[0],
    // Else each movement of the orb lays out the whole page.
    ...restsOffScreen(364),
  },
  header: { flexDirection: 'row' },
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: Space.s },
});

import { StyleSheet, View } from 'react-native';

import { NeuralBridge } from '@/components/ravo/orb/NeuralBridge';
import { VoiceOrb } from '@/components/ravo/orb/VoiceOrb';
import { texts } from '@/components/ravo/texts';
import type { Ravo } from '@/hooks/useRavo';
import { useTexts } from '@/hooks/useTexts';
import type { RavoState } from '@/lib/ravo/types';

/** `says` is the text on the orb. `press` runs on a press, which `does` describes to screen readers. */
interface OrbPress {
  says: string;
  press?: () => void;
  does?: string;
}

/** The voice orb between its two bridges of animated lines. */
export function OrbRow({ ravo }: { ravo: Ravo }) {
  const t = useTexts(texts);
  const { state, error } = ravo;
  const orbs: Record<RavoState, OrbPress> = {
    idle: { says: t.ravoTapToSpeak, press: ravo.startListening, does: t.ravoTapToSpeak },
    preparing: { says: t.preparing, press: ravo.cancelListening, does: t.ravoListenCancel },
    listening: { says: t.ravoListening },
    thinking: { says: t.ravoThinking },
    speaking: { says: t.ravoSpeaking, press: ravo.interrupt, does: t.breakIn },
  };
  const orb = orbs[state];

  return (
    <View style={styles.row}>
      <NeuralBridge direction="left" state={state} />
      <VoiceOrb
        state={state}
        statusText={error ?? orb.says}
        isError={error !== null}
        pressLabel={orb.does}
        onPress={() => orb.press?.()}
        autoEndCountdown={state === 'listening' ? ravo.autoEndCountdown : 0}
        onCancel={ravo.cancelListening}
        onStop={ravo.stopAndProcess}
        cancelLabel={t.ravoListenCancel}
        stopLabel={t.ravoListenDone}
        isMuted={ravo.isMuted}
        onToggleMute={ravo.toggleMute}
      />
      <NeuralBridge direction="right" state={state} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    // The orb's glow may reach into the areas above and below.
    marginVertical: -8,
  },
});

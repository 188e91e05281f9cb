/*
 * Offers a text field whose content can be read aloud in three ways, plus two buttons that play
 * short sounds. The typed text, or the sample while the field is empty, goes to all three readers.
 * The simulated reply and the system voice share one set of callbacks, and the last report is
 * shown as the status line. The speaker button is given only the text, so using it leaves that
 * line alone.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { SpeakerButton } from '@/components/ui/SpeakerButton';
import { TextField } from '@/components/ui/TextField';
import { Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { playAITurnSound, playSessionEndSound } from '@/lib/speech/sounds';
import { speak, type SpeechCallbacks } from '@/lib/speech/speech';
import { StreamingEdgeTTS } from '@/lib/speech/streaming-reader';
import { wait } from '@/lib/utils/wait';

const texts = {
  text: {
    zh: '**早餐**吃得不错。午饭少了一份蔬菜，晚上补上吧。',
    en: '**Breakfast** was fine. Lunch lacked vegetables, so have some tonight.',
  },
};

/** Any text, read aloud as advice, as a reply that still arrives, or by the phone's voice. */
export function SpeechSamples() {
  const t = useTexts(texts);
  const language = useLanguage();
  const [own, setOwn] = useState('');
  const [status, setStatus] = useState('—');
  const text = own || t.text;
  const reports: SpeechCallbacks = {
    onDone: () => setStatus('read'),
    onStopped: () => setStatus('silenced'),
    onError: () => setStatus('failed'),
  };

  // The text is the one from the render in which the button was pressed, so typing during the
  // reading does not change the reply.
  async function readReply() {
    setStatus('arriving');
    const reader = new StreamingEdgeTTS({ language, voice: 'v_edge_en_f', ...reports });
    // Each feed holds the whole text so far, not just the new characters. A text of 12 characters
    // is fed with lengths 0, 5 and 10, and `finish` then delivers all 12.
    for (let length = 0; length < text.length; length += 5) {
      reader.feed(text.slice(0, length));
      await wait(50);
    }
    reader.finish(text);
  }

  return (
    <View style={styles.samples}>
      <TextField aria-label="Text to read" value={own} onChangeText={setOwn} placeholder={t.text} />
      <View style={styles.row}>
        <SpeakerButton text={text} />
        <Button kind="outline" label="Read a reply" onPress={readReply} />
        <Button
          kind="outline"
          label="Read by phone"
          onPress={() => void speak(text, { provider: 'system', language, ...reports })}
        />
        <Button kind="outline" label="Answer sound" onPress={() => void playAITurnSound()} />
        <Button kind="outline" label="End sound" onPress={() => void playSessionEndSound()} />
      </View>
      <AppText testID="reading-status" tone="muted">
        {status}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  samples: { gap: Space.m },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Space.m },
});

/*
 * Runs speech recognition and shows its status, its text and the volume as a bar. The listen
 * button starts a session and keeps it in a ref for the stop and abort buttons. Everything shown
 * after the start arrives through onEvent.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { useLanguage } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { speechRecognizer, type SpeechEvent, type SpeechSession } from '@/lib/platform/speech-recognizer';

/** Listens in the language of the page, with a bar for the volume. */
export function SpeechInputSamples() {
  const colors = useColors();
  const language = useLanguage() === 'zh' ? 'zh-CN' : 'en-US';
  const session = useRef<SpeechSession>(null);
  const [status, setStatus] = useState('—');
  const [text, setText] = useState('');
  // -2 stands for silence: the bar's width is (level + 2) / 12, so -2 gives 0%, 4 gives 50% and 10
  // gives 100%.
  const [level, setLevel] = useState(-2);

  // Aborts the session held at unmount, so that listening does not outlive the page.
  useEffect(() => () => session.current?.abort(), []);

  function onEvent(event: SpeechEvent) {
    if (event.kind === 'start') setStatus('listening');
    // Replaces the text instead of adding to it, interim results included.
    if (event.kind === 'result') setText(event.text);
    if (event.kind === 'volume') setLevel(event.level);
    if (event.kind === 'end') {
      // The reason for the end stays as the status, and the bar goes back to empty.
      setStatus(event.reason);
      setLevel(-2);
    }
  }

  function listen() {
    // Clears the last session's words before a new one starts.
    setText('');
    setStatus('starting');
    session.current = speechRecognizer.start(
      { language, interimResults: true, continuous: true, volume: true },
      onEvent,
    );
  }

  return (
    <View style={styles.samples}>
      <View style={styles.row}>
        <Button kind="outline" label="Listen" onPress={listen} />
        <Button kind="outline" label="Stop" onPress={() => session.current?.stop()} />
        <Button kind="outline" label="Abort" onPress={() => session.current?.abort()} />
      </View>
      <View style={[styles.level, { width: `${((level + 2) / 12) * 100}%`, backgroundColor: colors.tint }]} />
      <AppText testID="speech-status" tone="muted">
        {status}
      </AppText>
      <AppText testID="speech-text">{text}</AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  samples: { gap: 10 },
  row: { flexDirection: 'row', gap: 10 },
  level: { height: 6, borderRadius: 3 },
});

/*
 * Plays a generated tone, speaks a sentence with the system voice and keeps the screen awake, each
 * through a platform helper. The tone is computed as bytes, written to the cache and played from
 * there. The player sits in a ref so that the pause and silence buttons and the cleanup reach the
 * same one. Progress and endings all go to one status line.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { useLanguage } from '@/hooks/useTexts';
import { createAudioPlayer, type AudioPlayer, type PlayEnd } from '@/lib/platform/audio-player';
import { files } from '@/lib/platform/files';
import { allowSleep, keepAwake } from '@/lib/platform/keep-awake';
import { systemTts } from '@/lib/platform/system-tts';

const SAMPLE_RATE = 8000;
const TAG = 'sound-samples';

/** A WAV file of three seconds: 8 bits, one channel, an A that fades away. */
function tone(): Uint8Array<ArrayBuffer> {
  const length = 3 * SAMPLE_RATE;
  // 44 bytes of header, then one byte for each sample: 3 × 8000 = 24000.
  const bytes = new Uint8Array(44 + length);
  const view = new DataView(bytes.buffer);
  const write = (at: number, text: string) =>
    bytes.set(
      Array.from(text, (c) => c.charCodeAt(0)),
      at,
    );
  write(0, 'RIFF');
  // The size leaves out the first eight bytes of the file: 24044 - 8 = 24036. The `true` here and
  // below selects little-endian order, which WAV requires.
  view.setUint32(4, 36 + length, true);
  write(8, 'WAVEfmt ');
  view.setUint32(16, 16, true);
  view.setUint16(20, 1, true);
  view.setUint16(22, 1, true);
  view.setUint32(24, SAMPLE_RATE, true);
  // Bytes per second equal the sample rate only because a sample is one byte on one channel.
  // Another depth or channel count changes this field, the two below it and the data length.
  view.setUint32(28, SAMPLE_RATE, true);
  view.setUint16(32, 1, true);
  view.setUint16(34, 8, true);
  write(36, 'data');
  view.setUint32(40, length, true);
  for (let i = 0; i < length; i++) {
    // Samples of 8 bits are unsigned with silence at 128. The swing starts at 60 and shrinks
    // evenly, to 30 halfway at i = 12000, so values stay between 68 and 188 and never wrap around
    // in the byte.
    bytes[44 + i] = 128 + 60 * (1 - i / length) * Math.sin((2 * Math.PI * 440 * i) / SAMPLE_RATE);
  }
  return bytes;
}

const said = (end: PlayEnd) => (end.success ? end.data : end.error);

/** A tone from memory, the system's own voice, and a screen that stays on. */
export function SoundSamples() {
  const language = useLanguage();
  const player = useRef<AudioPlayer>(null);
  const [status, setStatus] = useState('—');
  const [awake, setAwake] = useState(false);

  // The empty list makes this run on unmount only. The ref is read at that moment, so it finds the
  // player then in use, if there is one.
  useEffect(
    () => () => {
      player.current?.release();
      systemTts.stop();
      allowSleep(TAG);
    },
    [],
  );

  async function play() {
    // Goes on after a pause; the first call still waits for the end.
    if (player.current) return void player.current.play();
    const address = files.writeCache('tone.wav', tone());
    // Without a file no player has been made yet, so there is nothing to release.
    if (!address) return setStatus('no file');
    // Both times are in milliseconds: 1500 of 3000 reads "1.5 / 3 s".
    const current = createAudioPlayer(address, ({ position, duration }) =>
      setStatus(`${(position / 1000).toFixed(1)} / ${duration / 1000} s`),
    );
    // Must be set before the wait below, or the other buttons would have no player to act on and a
    // second press would start another tone.
    player.current = current;
    setStatus(said(await current.play()));
    // Clearing the ref lets the next press start a new tone. The player is released before the
    // cached file it was reading.
    player.current = null;
    current.release();
    files.releaseCache(address);
  }

  async function speak() {
    const text = language === 'zh' ? '今天的蔬菜还差一份。' : 'One more serving of vegetables today.';
    setStatus('speaking');
    setStatus(said(await systemTts.speak(text, { language })));
  }

  function toggleAwake() {
    // Both calls must use the same tag, as the lock is taken and given back under it.
    if (awake) allowSleep(TAG);
    else keepAwake(TAG);
    setAwake(!awake);
  }

  return (
    <View style={styles.samples}>
      <View style={styles.row}>
        <Button kind="outline" label="Play a tone" onPress={play} />
        <Button kind="outline" label="Pause" onPress={() => player.current?.pause()} />
        <Button kind="outline" label="Silence" onPress={() => player.current?.stop()} />
        <Button kind="outline" label="System voice" onPress={speak} />
        <Button
          kind="outline"
          label={awake ? 'Let the screen sleep' : 'Keep the screen on'}
          onPress={toggleAwake}
        />
      </View>
      <AppText testID="sound-status" tone="muted">
        {status}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  samples: { gap: 10 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
});

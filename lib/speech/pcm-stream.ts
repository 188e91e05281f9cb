import { createEventReader, postStream } from '@/lib/http/event-stream';
import { GATEWAY_EVENTS, gatewayHeaders, gatewayUrl, getAccessToken, writeSound } from '@/lib/speech/gateway';
import { type Clip, playInOrder, type Reading } from '@/lib/speech/playlist';
import type { PlayEnd } from '@/lib/platform/audio-player';
import { splitForStream } from '@/lib/speech/text';
import { bytesOfBase64 } from '@/lib/utils/bytes';
import { errorMessage } from '@/lib/utils/error-message';
import { isRecord, parseJson } from '@/lib/utils/json';
import { randomLetters } from '@/lib/utils/random-letters';
import type { Result } from '@/lib/utils/result';

const SAMPLE_RATE = 24_000;
const HEADER_BYTES = 44;
/** How many sentences are synthesised ahead of the one that plays */
const AHEAD = 2;

const ENDED: PlayEnd = { success: true, data: 'ended' };

/** Joins the gateway's sound (16 bits, one channel) into a WAV file. */
export function pcmToWav(pieces: readonly Uint8Array[]): Uint8Array<ArrayBuffer> {
  const received = pieces.reduce((sum, piece) => sum + piece.length, 0);
  const size = received - (received % 2); // a sample has two bytes
  const wav = new Uint8Array(HEADER_BYTES + received);
  let at = HEADER_BYTES;
  for (const piece of pieces) {
    wav.set(piece, at);
    at += piece.length;
  }
  const view = new DataView(wav.buffer);
  const write = (offset: number, name: string) => {
    for (let i = 0; i < name.length; i++) wav[offset + i] = name.charCodeAt(i);
  };
  write(0, 'RIFF');
  view.setUint32(4, 36 + size, true);
  write(8, 'WAVEfmt ');
  view.setUint32(16, 16, true);
  view.setUint16(20, 1, true); // plain samples
  view.setUint16(22, 1, true); // one channel
  view.setUint32(24, SAMPLE_RATE, true);
  view.setUint32(28, SAMPLE_RATE * 2, true);
  view.setUint16(32, 2, true);
  view.setUint16(34, 16, true);
  write(36, 'data');
  view.setUint32(40, size, true);
  return wav.subarray(0, HEADER_BYTES + size);
}

interface StreamedText {
  text: string;
  voice: string;
  token: string;
  signal: AbortSignal;
}

/**
 * Receives the sound of a text. Each piece is decoded when it arrives, since decoding all at once would block the
 * screen.
 */
async function receivePcm({ text, voice, token, signal }: StreamedText): Promise<Result<Uint8Array[]>> {
  const pieces: Uint8Array[] = [];
  let finish: (complete: boolean) => void = () => {};
  // The gateway marks the end with "[DONE]", since a proxy may hold the connection open.
  const named = new Promise<boolean>((resolve) => (finish = resolve));
  const events = createEventReader(GATEWAY_EVENTS, (data) => {
    if (data === '[DONE]') return finish(true);
    if (data === '[ERROR]') return finish(false);
    const event = parseJson(data);
    if (isRecord(event) && typeof event.pcm === 'string') pieces.push(bytesOfBase64(event.pcm));
  });
  const closed = postStream({
    url: gatewayUrl('/tts/stream'),
    headers: gatewayHeaders(token),
    body: { text, voice },
    signal,
    onHead: ({ status }) => {
      if (status !== 200) finish(false);
    },
    onText: events.push,
  }).then(({ reason }) => reason === 'complete');
  return (await Promise.race([named, closed]))
    ? { success: true, data: pieces }
    : { success: false, error: 'stream not available' };
}

/** Makes one sound file of a text. Null when the gateway answers without any sound. */
async function streamToWav(streamed: StreamedText, name: string): Promise<Clip | null> {
  try {
    const pcm = await receivePcm(streamed);
    if (!pcm.success) return pcm;
    if (pcm.data.length === 0) return null;
    return writeSound(`${name}_${randomLetters(7)}.wav`, pcmToWav(pcm.data), streamed.signal);
  } catch (error) {
    return { success: false, error: errorMessage(error) };
  }
}

const NO_SOUND = { success: false, error: 'sentence stream produced no audio' } as const;

/** Reads a text aloud, sentence by sentence. The first one plays while the next ones are still being synthesised. */
export async function speakOnlineSentences(text: string, voice: string, reading: Reading): Promise<PlayEnd> {
  const { signal } = reading;
  const sentences = splitForStream(text);
  const token = await getAccessToken();
  const requests: Promise<Clip>[] = [];

  async function next(): Promise<Clip | null> {
    for (const sentence of sentences.splice(0, AHEAD - requests.length)) {
      const clip = streamToWav({ text: sentence, voice, token, signal }, 'sent_tts');
      requests.push(clip.then((made) => made ?? NO_SOUND));
    }
    return requests.shift() ?? null;
  }
  const { heard } = await playInOrder({ ...reading, next });
  return heard > 0 ? ENDED : NO_SOUND;
}

/** Reads a text aloud as a single sound. */
export async function speakOnlineStream(text: string, voice: string, reading: Reading): Promise<PlayEnd> {
  const token = await getAccessToken();
  const clips = [streamToWav({ text, voice, token, signal: reading.signal }, 'stream_tts')];
  const { error } = await playInOrder({ ...reading, next: async () => clips.shift() ?? null });
  return error === null ? ENDED : { success: false, error };
}

import { type PlayEnd, setAudioMode } from '@/lib/platform/audio-player';
import { isGatewayConfigured, synthesize } from '@/lib/speech/gateway';
import { isStreamVoice } from '@/lib/speech/online-voices';
import { type Clip, playInOrder } from '@/lib/speech/playlist';
import { PLAYBACK_AUDIO_MODE } from '@/lib/speech/session';
import { type Speech, startSpeech } from '@/lib/speech/speaker';
import { readOnline, reportEnd, resolveEdgeVoice, type SpeechCallbacks } from '@/lib/speech/speech';
import { cleanForTTS, cutSentences } from '@/lib/speech/text';

/** A voice falls silent before its file ends, so the next sentence starts a little early. */
const OVERLAP_MS = 80;

interface Options extends SpeechCallbacks {
  language?: string;
  voice?: string;
}

/**
 * Reads a reply aloud while its text is still arriving. Call `feed` with the whole text so far whenever it grows, then
 * `finish`. Each complete sentence is synthesised at once. Only voices that can be streamed wait for the whole text.
 */
export class StreamingEdgeTTS {
  private readonly voice: string;
  private readonly streams: boolean;
  private readonly speech: Speech;
  /** The length of the text that has already been cut into sentences */
  private taken = 0;
  /** The sounds, in the order of their sentences */
  private readonly clips: Promise<Clip>[] = [];
  private finalText: string | null = null;
  /** Wakes the player when there is a new sound or the final text. */
  private wake = () => {};

  constructor({ language, voice, ...callbacks }: Options = {}) {
    this.voice = resolveEdgeVoice(language, voice);
    this.streams = isGatewayConfigured() && isStreamVoice(this.voice);
    void setAudioMode(PLAYBACK_AUDIO_MODE);
    this.speech = startSpeech((signal) =>
      this.streams ? this.readWhole(signal) : this.readSentences(signal),
    );
    void this.speech.ended.then((end) => reportEnd(end, callbacks));
  }

  feed(text: string): void {
    if (this.streams || this.finalText !== null) return;
    const { pieces, rest } = cutSentences(text.slice(this.taken));
    for (const piece of pieces) this.make(piece);
    this.taken = text.length - rest.length;
  }

  finish(text: string): void {
    if (this.finalText !== null) return;
    this.finalText = text;
    if (!this.streams) this.make(text.slice(this.taken));
    this.wake();
  }

  stop(): void {
    this.speech.stop();
  }

  private make(sentence: string): void {
    const { signal } = this.speech;
    const text = cleanForTTS(sentence);
    if (!text || signal.aborted) return;
    this.clips.push(synthesize(text.replace(/[。！？.!?]+$/, '') || text, this.voice, signal));
    this.wake();
  }

  /** Resolves when `ready` returns true, which is checked at each `wake`. */
  private async until(ready: () => boolean): Promise<void> {
    while (!ready()) await new Promise<void>((resolve) => (this.wake = resolve));
  }

  private async readSentences(signal: AbortSignal): Promise<PlayEnd> {
    const next = async () => {
      await this.until(() => this.clips.length > 0 || this.finalText !== null);
      return this.clips.shift() ?? null;
    };
    await playInOrder({ next, signal, overlapMs: OVERLAP_MS });
    return { success: true, data: 'ended' };
  }

  private async readWhole(signal: AbortSignal): Promise<PlayEnd> {
    await this.until(() => this.finalText !== null);
    const text = cleanForTTS(this.finalText ?? '');
    if (!text) return { success: true, data: 'ended' };
    return readOnline(text, { voice: this.voice }, { signal });
  }
}

import { ensureAccessToken } from '@/lib/ai-service/session';
import type { ChatMessage } from '@/lib/ai-service/chat';
import { getUserAccessToken } from '@/lib/http/access-token';
import { createEventReader, postStream } from '@/lib/http/event-stream';
import { setAudioMode } from '@/lib/platform/audio-player';
import { GATEWAY_EVENTS, gatewayHeaders, gatewayUrl, writeSound } from '@/lib/speech/gateway';
import { pcmToWav } from '@/lib/speech/pcm-stream';
import { type Clip, playInOrder } from '@/lib/speech/playlist';
import { PLAYBACK_AUDIO_MODE } from '@/lib/speech/session';
import { type Speech, startSpeech } from '@/lib/speech/speaker';
import { bytesOfBase64 } from '@/lib/utils/bytes';
import { isRecord, parseJson } from '@/lib/utils/json';
import { randomLetters } from '@/lib/utils/random-letters';

const TURN_MS = 120_000;

export interface RavoVoiceRequest {
  /** The last message holds the user's words. */
  messages: readonly ChatMessage[];
  system?: string;
  userName?: string;
  locale?: string;
  promptKey?: string;
  systemSuffix?: string;
  voice?: string;
}

export interface RavoVoiceCallbacks {
  /** Called with the whole text so far. */
  onText?: (text: string) => void;
  onAudioStart?: () => void;
  /** Called with the whole reply, including its JSON data. */
  onFinal?: (reply: string) => void;
  /** Called when the whole reply was read aloud, or has arrived after it was silenced. */
  onDone?: () => void;
  onError?: (reason: string) => void;
  /** Called when the gateway declines the turn. No other callback follows. */
  onFallback?: (reason: string) => void;
}

/** The stored access token, renewed if it is about to expire. Empty when nobody is signed in. */
async function heldAccessToken(): Promise<string> {
  await ensureAccessToken();
  return getUserAccessToken() ?? '';
}

/**
 * Requests an AI reply whose text and sound arrive together. The first sentence plays while the next ones are still
 * being made. If the sound is silenced, the text still arrives.
 */
export function startRavoVoice(request: RavoVoiceRequest, callbacks: RavoVoiceCallbacks): { stop(): void } {
  const turn = new AbortController();
  const { signal } = turn;
  const clips: Clip[] = [];
  /** The sound of the sentence that is arriving */
  const pieces: Uint8Array[] = [];
  let speech: Speech | null = null;
  let complete = false;
  /** Wakes the player when a sentence is ready or the reply is complete. */
  let wake = () => {};

  async function nextClip(): Promise<Clip | null> {
    while (clips.length === 0 && !complete) await new Promise<void>((resolve) => (wake = resolve));
    return clips.shift() ?? null;
  }

  function endSentence() {
    const sound = pieces.splice(0);
    if (sound.length === 0) return;
    speech ??= startSpeech(async (silenced) => {
      callbacks.onAudioStart?.();
      await playInOrder({ next: nextClip, signal: silenced });
      return { success: true, data: 'ended' };
    });
    if (speech.signal.aborted) return;
    clips.push(writeSound(`ravo_${randomLetters(7)}.wav`, pcmToWav(sound), speech.signal));
    wake();
  }

  function stop() {
    turn.abort();
    speech?.stop();
    complete = true;
    wake();
  }

  function onEvent(event: unknown) {
    if (!isRecord(event)) return;
    if (event.fallback) {
      stop();
      callbacks.onFallback?.(String(event.fallback));
    } else if (event.text !== undefined) callbacks.onText?.(String(event.text));
    else if (event.pcm) pieces.push(bytesOfBase64(String(event.pcm)));
    else if (event.seos) endSentence();
    else if (event.final !== undefined) callbacks.onFinal?.(String(event.final));
    else if (event.error) callbacks.onError?.(String(event.error));
  }

  async function receive() {
    const token = await heldAccessToken();
    if (signal.aborted) return;
    // The gateway marks the end with "[DONE]", since a proxy may hold the connection open.
    let finish = () => {};
    const named = new Promise<void>((resolve) => (finish = resolve));
    const reader = createEventReader(GATEWAY_EVENTS, (data) => {
      if (signal.aborted) return;
      if (data === '[DONE]') finish();
      else onEvent(parseJson(data));
    });
    const closed = postStream({
      url: gatewayUrl('/ravo/voice'),
      headers: gatewayHeaders(token),
      body: request,
      timeoutMs: TURN_MS,
      signal,
      onText: reader.push,
    }).then(({ reason }) => {
      if (reason === 'network' || reason === 'timeout') callbacks.onError?.(reason);
    });
    await Promise.race([named, closed]);
  }

  void setAudioMode(PLAYBACK_AUDIO_MODE);
  void receive().then(async () => {
    if (signal.aborted) return;
    endSentence();
    complete = true;
    wake();
    await speech?.ended;
    if (!signal.aborted) callbacks.onDone?.();
  });
  return { stop };
}

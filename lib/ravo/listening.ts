import type { AppLocale } from '@/constants/i18n/locale';
import { kv } from '@/lib/kv';
import {
  type SpeechEnd,
  speechRecognizer,
  type SpeechEvent,
  type SpeechSession,
} from '@/lib/platform/speech-recognizer';
import { createCountdown } from '@/lib/ravo/countdown';
import { cutLine, volumeLine } from '@/lib/ravo/debug-line';
import { PHRASES } from '@/lib/ravo/phrases';
import { makeAndroidVoiceDetector } from '@/lib/ravo/voice-activity';

/** Delays from the call of `listen` until the recogniser starts, and until the user is told to speak */
const START_MS = 180;
const READY_MS = 600;
/** How long after the last recognised words a voice can keep the utterance open */
const KEEP_ALIVE_MS = 3000;

export interface ListeningOptions {
  locale: AppLocale;
  /** The pause that ends an utterance */
  silenceMs: number;
  /** The time without words after which listening ends; 0 for never */
  autoEndMs: number;
}

export type ListeningEvent =
  /** The user can speak now. */
  | { kind: 'ready' }
  | { kind: 'heard'; text: string }
  /** The seconds until listening ends by itself */
  | { kind: 'countdown'; seconds: number }
  | { kind: 'debug'; line: string }
  /** Always the last event */
  | ({ kind: 'end' } & Outcome);

type Outcome =
  | { how: 'words'; text: string }
  /** Nothing was heard. 'silence' means that the countdown ran out. */
  | { how: 'nothing' | 'silence' }
  | { how: 'failed'; reason: SpeechEnd; message: string };

export interface Listening {
  /** Ends the utterance with the words so far. */
  finish(): void;
  /** Drops what was heard. No event follows. */
  cancel(): void;
}

const CHINESE = /[\u3000-\u303f\u3400-\u9fff\uff00-\uffef]/;

/** Joins two pieces of recognised text, with a blank between them unless one side is Chinese. */
export function joinWords(first: string, next: string): string {
  if (!first || !next) return first || next;
  const apart = !CHINESE.test(first.slice(-1)) && !CHINESE.test(next[0]);
  return first + (apart ? ' ' : '') + next;
}

/** Listens to one utterance. It ends `silenceMs` after its last word, or later if a voice is still heard. */
export function listen(options: ListeningOptions, report: (event: ListeningEvent) => void): Listening {
  const { locale, silenceMs, autoEndMs } = options;
  const detector = makeAndroidVoiceDetector();
  let session: SpeechSession | null = null;
  let ready = false;
  let over = false;
  /** `finals` has the final results only, `heard` also the interim words after them. */
  let finals = '';
  let heard = '';
  let lastResultAt = 0;
  let lastVoiceAt = 0;
  let voiceEnded = false;
  let silence: ReturnType<typeof setTimeout> | undefined;

  const countdown = createCountdown((seconds) => {
    report({ kind: 'countdown', seconds });
    if (seconds === 0) end(heard ? { how: 'words', text: heard } : { how: 'silence' });
  });
  const restartCountdown = () => autoEndMs > 0 && countdown.start(Math.ceil(autoEndMs / 1000));

  function close() {
    over = true;
    clearTimeout(starting);
    clearTimeout(settling);
    clearTimeout(silence);
    countdown.stop();
    session?.abort();
  }

  function end(outcome: Outcome) {
    if (over) return;
    close();
    report({ kind: 'end', ...outcome });
  }
  const finish = () => end(heard ? { how: 'words', text: heard } : { how: 'nothing' });

  function debug(line: string | null) {
    if (line) report({ kind: 'debug', line });
  }

  function waitForSilence() {
    clearTimeout(silence);
    silence = setTimeout(() => {
      debug(cutLine(lastVoiceAt, lastResultAt));
      finish();
    }, silenceMs);
  }

  function onResult(text: string, isFinal: boolean) {
    heard = joinWords(finals, text);
    if (isFinal) finals = heard;
    lastResultAt = Date.now();
    voiceEnded = false;
    report({ kind: 'heard', text: heard });
    restartCountdown();
    waitForSilence();
  }

  function onVolume(level: number) {
    const now = Date.now();
    const reading = detector.feed(level, now);
    const budgetMs = KEEP_ALIVE_MS - (now - lastResultAt);
    if (reading.voice) {
      lastVoiceAt = now;
      const mayWait = heard && !voiceEnded && budgetMs > 0 && kv.get('ravo_vad_keepalive') !== 'false';
      if (mayWait) waitForSilence();
    }
    if (ready) debug(volumeLine({ level, budgetMs, ...reading }));
  }

  function onEvent(event: SpeechEvent) {
    if (over) return;
    // Words from before the start signal may be the end of Ravo's own speech.
    if (event.kind === 'result' && ready) onResult(event.text, event.isFinal);
    if (event.kind === 'volume') onVolume(event.level);
    if (event.kind === 'speaking') voiceEnded = !event.speaking;
    if (event.kind !== 'end') return;
    if (['denied', 'network', 'unavailable', 'failed'].includes(event.reason)) {
      end({ how: 'failed', reason: event.reason, message: event.message });
    } else if (!heard) {
      end({ how: 'nothing' });
    }
    // Otherwise the timer for the pause after the last word is still running.
  }

  const starting = setTimeout(() => {
    session = speechRecognizer.start(
      {
        language: locale === 'en' ? 'en-US' : 'zh-CN',
        continuous: true,
        interimResults: true,
        punctuation: true,
        volume: true,
        phrases: PHRASES[locale],
      },
      onEvent,
    );
  }, START_MS);
  const settling = setTimeout(() => {
    ready = true;
    report({ kind: 'ready' });
    restartCountdown();
  }, READY_MS);

  return { finish, cancel: close };
}

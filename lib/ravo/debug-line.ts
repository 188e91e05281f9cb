import { kv } from '@/lib/kv';
import type { VoiceReading } from '@/lib/ravo/voice-activity';

const isOn = () => kv.get('dev_unlocked') === 'true' && kv.get('ravo_whisper_debug') === 'true';

const EVERY_MS = 250;
/** The number of volume events since the app started */
let events = 0;
let highest = -2;
let lastAt = 0;

interface Level extends VoiceReading {
  level: number;
  /** How much longer a voice can keep the utterance open */
  budgetMs: number;
}

/** A line for developers about the recogniser's volume. Null when switched off, or too soon after the last line. */
export function volumeLine({ level, budgetMs, voice, baseline }: Level): string | null {
  if (!isOn()) return null;
  events++;
  highest = Math.max(highest, level);
  if (Date.now() - lastAt <= EVERY_MS) return null;
  lastAt = Date.now();
  const base = baseline === null ? 'base 采样中' : `base ${baseline.toFixed(1)}+3`;
  const parts = [
    `VAD lvl ${level.toFixed(1)}`,
    `max ${highest.toFixed(1)}`,
    `evt ${events}`,
    voice ? '人声' : '静',
    `续命预算 ${Math.max(0, budgetMs)}ms`,
    base,
  ];
  return parts.join(' · ');
}

/** A line for developers about why the utterance ended. Both times are epoch milliseconds. Null when switched off. */
export function cutLine(lastVoiceAt: number, lastResultAt: number): string | null {
  if (!isOn()) return null;
  const since = (time: number) => Date.now() - time;
  return `静默到点: 距上次人声 ${since(lastVoiceAt)}ms · 距上次STT ${since(lastResultAt)}ms → 切走→Thinking✂️`;
}

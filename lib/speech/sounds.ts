import { kv } from '@/lib/kv';
import { type AudioPlayer, createAudioPlayer, setAudioMode } from '@/lib/platform/audio-player';
import { wait, withTimeout } from '@/lib/utils/wait';

const BEEP_PAUSE_MS = 80;
const LONGEST_RING_MS = 3_000;

/** The sounds that mark the turns of a conversation are off unless the user has switched them on. */
const isTransitionSoundOn = (): boolean => kv.get('ravo_transition_sound') === 'true';

/** The players stay loaded while the app runs, since a conversation needs them without delay. */
let turns: { ai: AudioPlayer; user: AudioPlayer } | null = null;

function loadTurns() {
  return (turns ??= {
    ai: createAudioPlayer(require('@/assets/sounds/ai-turn.wav')),
    user: createAudioPlayer(require('@/assets/sounds/user-turn.wav')),
  });
}

export function preloadSounds(): void {
  loadTurns();
}

/** Plays the sound from its start, even if it is still playing. */
async function playTurn(name: 'ai' | 'user'): Promise<void> {
  if (!isTransitionSoundOn()) return;
  const player = loadTurns()[name];
  player.stop();
  const end = await player.play();
  if (end.success) return;
  console.warn('[Sounds] turn sound failed:', end.error);
  // A player that failed once stays broken. The next turn loads them again.
  turns?.ai.release();
  turns?.user.release();
  turns = null;
}

async function beep(count: number): Promise<void> {
  for (let left = count; left > 0 && isTransitionSoundOn(); left--) {
    await playTurn('user');
    if (left > 1) await wait(BEEP_PAUSE_MS);
  }
}

/** Marks that the AI begins to answer. */
export const playAITurnSound = () => playTurn('ai');
/** Marks that the microphone is open. */
export const playUserTurnSound = () => playTurn('user');
/** Marks that listening has ended because nobody spoke. */
export const playSilenceEndSound = () => beep(2);
/** Marks the end of the conversation. */
export const playSessionEndSound = () => beep(3);

const createRing = () => createAudioPlayer(require('@/assets/sounds/Notification_Ring.wav'));

/** Loads the ring once, so that it later plays without delay. */
export async function preloadNotificationRing(): Promise<void> {
  const ring = createRing();
  await withTimeout(LONGEST_RING_MS, ring.loaded);
  ring.release();
}

/** Rings once before a text is read aloud. Other apps are quieter during the ring and the text. */
export async function playNotificationRing(signal: AbortSignal): Promise<void> {
  await setAudioMode('duckOthers');
  if (signal.aborted) return;
  const ring = createRing();
  signal.addEventListener('abort', ring.release);
  const end = await withTimeout(LONGEST_RING_MS, ring.play());
  if (end && !end.success) console.warn('[Sounds] notif ring play failed:', end.error);
  ring.release();
}

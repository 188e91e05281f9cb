import { kv } from '@/lib/kv';
import { type AudioPlayer, createAudioPlayer, setAudioMode } from '@/lib/platform/audio-player';
import { wait, withTimeout } from '@/lib/utils/wait';

const BEEP_PAUSE_MS = 80;
const LONGEST_RING_MS = 3_000;

/** The sounds that mark the turns of a conversation are off until the user wants them. */
const isTransitionSoundOn = (): boolean => kv.get('ravo_transition_sound') === 'true';

/** Kept for the whole run of the app, since a conversation needs them at once. */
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

/** From its start, also while it still plays. */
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

/** The assistant begins to answer. */
export const playAITurnSound = () => playTurn('ai');
/** The microphone is open. */
export const playUserTurnSound = () => playTurn('user');
/** Nothing was said. */
export const playSilenceEndSound = () => beep(2);
/** The conversation is over. */
export const playSessionEndSound = () => beep(3);

const createRing = () => createAudioPlayer(require('@/assets/sounds/Notification_Ring.wav'));

/** Fetches the ring, so that the first one sounds at once. */
export async function preloadNotificationRing(): Promise<void> {
  const ring = createRing();
  await withTimeout(LONGEST_RING_MS, ring.loaded);
  ring.release();
}

/** Rings once, before a text is read aloud. Other apps' sound is lowered meanwhile, and during the text. */
export async function playNotificationRing(signal: AbortSignal): Promise<void> {
  await setAudioMode('duckOthers');
  if (signal.aborted) return;
  const ring = createRing();
  signal.addEventListener('abort', ring.release);
  const end = await withTimeout(LONGEST_RING_MS, ring.play());
  if (end && !end.success) console.warn('[Sounds] notif ring play failed:', end.error);
  ring.release();
}

import { useEffect, useRef, useState } from 'react';

import { createJogging } from '@/lib/jogging/jogging';
import type { Phase } from '@/lib/jogging/session';
import { type AudioPlayer, createAudioPlayer } from '@/lib/platform/audio-player';
import { allowSleep, keepAwake } from '@/lib/platform/keep-awake';
import { useStore } from '@/lib/utils/store';

/** A user's jogging while the page is open. This hook also plays the beat and keeps the screen on. */
export function useJogging(userId: string | undefined) {
  const [jogging] = useState(() => createJogging(userId));
  useEffect(() => jogging.open(), [jogging]);
  const session = useStore(jogging.session);
  useSound(session.phase);

  const moves = session.phase === 'prestart' || session.phase === 'running';
  useEffect(() => {
    // A phone that falls asleep would pause the run.
    if (!moves) return;
    keepAwake('jogging');
    return () => allowSleep('jogging');
  }, [moves]);

  return { jogging, session, day: useStore(jogging.store) };
}

function useSound(phase: Phase) {
  const sound = useRef<AudioPlayer | null>(null);
  useEffect(() => {
    // eslint-disable-next-line @typescript-eslint/no-require-imports -- the bundler's way to name a sound
    const player = createAudioPlayer(require('@/assets/sounds/jogging-beat.ogg'));
    sound.current = player;
    return () => player.release();
  }, []);

  useEffect(() => {
    // If the sound cannot be played, the run goes on without it.
    if (phase === 'running') void sound.current?.play();
    else if (phase === 'paused') sound.current?.pause();
    else sound.current?.stop();
  }, [phase]);
}

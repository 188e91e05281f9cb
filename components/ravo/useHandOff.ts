import { useEffect, useEffectEvent } from 'react';

import type { AppLocale } from '@/constants/i18n';
import { takeHandOff } from '@/lib/ravo/hand-off';

/** The page has slid in after this time. */
const MESSAGE_MS = 300;
const QUESTION_MS = 1000;

interface Props {
  locale: AppLocale;
  show: (message: string) => void;
  ask: (question: string) => void;
}

/** Starts the conversation with the topic that another screen has handed over. */
export function useHandOff(props: Props): void {
  const take = useEffectEvent(() => takeHandOff(props.locale));
  const show = useEffectEvent(props.show);
  const ask = useEffectEvent(props.ask);
  useEffect(() => {
    const handOff = take();
    if (!handOff) return;
    const timers = [
      setTimeout(() => show(handOff.message), MESSAGE_MS),
      setTimeout(() => ask(handOff.question), QUESTION_MS),
    ];
    return () => timers.forEach(clearTimeout);
  }, []);
}

import { useEffect, useRef, useState } from 'react';

import { useOnUnmount } from '@/hooks/useOnUnmount';
import { useLanguage } from '@/hooks/useTexts';
import { speechRecognizer, type SpeechSession } from '@/lib/platform/speech-recognizer';

/** Turns speech into text. Each call of `onText` gets the whole text since the start. */
export function useDictation(onText: (text: string) => void) {
  const language = useLanguage() === 'en' ? 'en-US' : 'zh-CN';
  const [available, setAvailable] = useState(false);
  const [listening, setListening] = useState(false);
  const session = useRef<SpeechSession>(null);

  useEffect(() => void speechRecognizer.isAvailable().then(setAvailable), []);
  useOnUnmount(() => session.current?.abort());

  const start = () => {
    setListening(true);
    session.current = speechRecognizer.start({ language, interimResults: true }, (event) => {
      if (event.kind === 'result') onText(event.text);
      if (event.kind === 'end') setListening(false);
    });
  };
  /** Stops listening. Words that are still being recognised are dropped. */
  const stop = () => session.current?.abort();

  return { available, listening, toggle: listening ? stop : start, stop };
}

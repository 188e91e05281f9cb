/*
 * Binds one input object, created once per mounted component, to the speech recognizer, the
 * component's state and the caller's callback. Actions go in through the returned functions, state
 * comes back through the store, and words and problems arrive through the handlers given to
 * `connect`. The recognition language is passed with each `speak`, so a change of language applies
 * from the next call.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import { createMealInput, type Purpose } from '@/components/camera/meal-input';
import { useLanguage } from '@/hooks/useTexts';
import { NetToast } from '@/lib/net-toast';
import { onAppPhase } from '@/lib/platform/app-state';
import { haptic } from '@/lib/platform/haptics';
import { dismissKeyboard } from '@/lib/platform/keyboard';
import { speechRecognizer, type SpeechEnd } from '@/lib/platform/speech-recognizer';
import { listeningProblem } from '@/lib/speech/listening-problems';
import { useStore } from '@/lib/utils/store';

/** The state and actions of the input sheet. The sheet closes when the stage changes or the screen is unmounted. */
export function useMealInput(stage: string, onWords: (text: string, purpose: Purpose) => void) {
  const locale = useLanguage();
  const language = locale === 'en' ? 'en-US' : 'zh-CN';
  const [input] = useState(() => createMealInput(speechRecognizer));
  const state = useStore(input.state);

  // An effect event calls the `onWords` of the latest render, so a caller may pass an inline
  // function without causing a new connection.
  const tellWords = useEffectEvent((text: string, purpose: Purpose) => {
    haptic('light');
    onWords(text, purpose);
  });
  const tellProblem = useEffectEvent((reason: SpeechEnd) =>
    NetToast.warning(listeningProblem(reason, locale)),
  );
  // The effect does not read `stage`. It is a dependency so that a new stage runs the cleanup
  // returned by `connect` before connecting again.
  useEffect(
    () => input.connect({ onWords: (...words) => tellWords(...words), onProblem: (why) => tellProblem(why) }),
    [input, stage],
  );
  useEffect(() => onAppPhase((phase) => phase === 'background' && input.pause()), [input]);

  return {
    ...state,
    speak(purpose?: Purpose) {
      haptic('medium');
      input.speak(language, purpose);
    },
    type(purpose: Purpose) {
      haptic('light');
      input.type(purpose);
    },
    edit: input.edit,
    submit() {
      dismissKeyboard();
      input.submit();
    },
    stop: input.stop,
    close() {
      dismissKeyboard();
      input.close();
    },
  };
}

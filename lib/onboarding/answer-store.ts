import { type Answers, DEFAULT_ANSWERS } from '@/lib/onboarding/answers';
import { createStore, type ReadableStore } from '@/lib/utils/store';

type Setters = { readonly [Key in keyof Answers]: (value: Answers[Key]) => void };

export interface AnswerStore extends ReadableStore<Answers> {
  /** A function for each answer, the same for the whole run. */
  set: Setters;
}

const KEYS = Object.keys(DEFAULT_ANSWERS) as (keyof Answers)[];

export function createAnswerStore(initial: Answers): AnswerStore {
  const { get, subscribe, set } = createStore(initial);
  const setter = (key: keyof Answers) => (value: unknown) =>
    set((answers) => {
      if (Object.is(answers[key], value)) return answers;
      const next = { ...answers, [key]: value };
      // Only women are asked about a pregnancy, so the answer must not outlast the question.
      return next.gender === 'female' ? next : { ...next, reproductiveMode: 'none' };
    });
  return { get, subscribe, set: Object.fromEntries(KEYS.map((key) => [key, setter(key)])) as Setters };
}

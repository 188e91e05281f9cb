import { type Answers, DEFAULT_ANSWERS } from '@/lib/onboarding/answers';
import { createStore, type ReadableStore } from '@/lib/utils/store';

type Setters = { readonly [Key in keyof Answers]: (value: Answers[Key]) => void };

export interface AnswerStore extends ReadableStore<Answers> {
  /** One setter for each answer. The functions stay the same for the whole run. */
  set: Setters;
  /** The questions that the user has answered in this run, including answers that were only confirmed. */
  answered: ReadonlySet<keyof Answers>;
  /** Takes over answers that were changed elsewhere, without adding them to `answered`. */
  take(answers: Answers): void;
}

const KEYS = Object.keys(DEFAULT_ANSWERS) as (keyof Answers)[];

/** Resets the answer about a pregnancy for everybody but women, because only they are asked about it. */
const consistent = (answers: Answers): Answers =>
  answers.gender === 'female' || answers.reproductiveMode === 'none'
    ? answers
    : { ...answers, reproductiveMode: 'none' };

export function createAnswerStore(initial: Answers, before: readonly (keyof Answers)[] = []): AnswerStore {
  const { get, subscribe, set } = createStore(initial);
  const answered = new Set(before);
  const setter = (key: keyof Answers) => (value: unknown) => {
    answered.add(key);
    set((answers) => (Object.is(answers[key], value) ? answers : consistent({ ...answers, [key]: value })));
  };
  return {
    get,
    subscribe,
    set: Object.fromEntries(KEYS.map((key) => [key, setter(key)])) as Setters,
    answered,
    take: (answers) => set(consistent(answers)),
  };
}

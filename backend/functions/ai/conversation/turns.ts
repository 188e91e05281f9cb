import { text } from '@/backend/auth/route';
import { saysRecovered } from '../person/emergencies';
import { isPleasantry } from './small-talk';

export interface Turn {
  role: string;
  content: string;
}

/** Reads the messages in a request. Anything that is not text becomes empty. */
export const turnsOf = (messages: unknown): Turn[] =>
  (Array.isArray(messages) ? (messages as Partial<Turn>[]) : []).map((turn) => ({
    role: text(turn?.role),
    content: text(turn?.content),
  }));

/** The message that the app sends when the user declines to log a food, with the card's button or in words. */
const REFUSED_BY_APP = /^(?:No, skip this food\.|不用记录这个食物。)$/;

const isShortAnswer = (words: string) =>
  (isPleasantry(words) && !saysRecovered(words)) || REFUSED_BY_APP.test(words);

/**
 * The user's messages, without short answers such as "yes" and "thanks" before the last one: the last one may refer to
 * what was said before them.
 */
export const userMessages = (turns: Turn[]) =>
  turns
    .filter(({ role }) => role === 'user')
    .map(({ content }) => content)
    .filter((words, i, all) => i === all.length - 1 || !isShortAnswer(words));

export const lastUserMessage = (turns: Turn[]) =>
  turns.findLast(({ role }) => role === 'user')?.content ?? '';

import { clausesOf } from './clauses';
import { findFoods, type FoundFoods } from './find-foods';

export interface Clause extends FoundFoods {
  text: string;
}

/** A message and the foods that were found in it, as a whole and in each clause. */
export interface Message extends Clause {
  clauses: readonly Clause[];
}

const readClause = (text: string): Clause => ({ text, ...findFoods(text) });

/** Reads a message once, so that everything that answers it works with the same foods. */
export function readMessage(text: string): Message {
  const whole = readClause(text);
  const clauses = clausesOf(text).map((clause) => (clause === text ? whole : readClause(clause)));
  return { ...whole, clauses };
}

/** The message with a part of its text left out or replaced. It is read again only if the text has changed. */
export const withText = (message: Message, text: string): Message =>
  text === message.text ? message : readMessage(text);

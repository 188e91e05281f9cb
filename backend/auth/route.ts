import { isRecord } from '@/lib/utils/json';
import type { Backend, Call, Sql, Locale } from '../contract';
import type { Message } from './code-store';
import { preferredLocale } from './messages';

/** Returns the body of the answer, or undefined for a 204. */
export type Route = (backend: Backend, call: Call) => Promise<unknown>;

export type Body = Record<string, unknown>;

export const text = (value: unknown) => (typeof value === 'string' ? value : '');

export const record = (value: unknown): Body => (isRecord(value) ? { ...value } : {});

/** The network address that a call comes from. */
export const clientOf = ({ raw }: Call): string => raw.socket.remoteAddress ?? '';

/** Call this after the transaction: a code that was rolled back must not be sent. */
export const deliver = ({ outbox }: Backend, ...messages: (Message | null)[]) => {
  for (const message of messages) if (message) outbox.send(message);
};

/** The account's language, else the browser's. */
export const localeFor = async (sql: Sql, userId: string | null, call: Call): Promise<Locale> => {
  const [profile] = await sql<{ language: string | null }>(
    'select language from public.profiles where id = $1',
    [userId],
  );
  return preferredLocale(profile?.language, call.headers['accept-language']);
};

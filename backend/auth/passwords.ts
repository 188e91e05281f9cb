/*
 * Checks, hashes and compares passwords. The stored form is "scrypt", salt and key, separated by
 * dollar signs, which base64 never contains, so passwordMatches can split it again.
 */
import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { refuse } from './errors';

const KEY_BYTES = 32;
const MIN_PASSWORD = 6;

export const checkedPassword = (value: unknown): string => {
  const password = typeof value === 'string' ? value : '';
  if (password.length < MIN_PASSWORD)
    throw refuse(422, 'weak_password', `Password should be at least ${MIN_PASSWORD} characters.`);
  return password;
};

/**
 * Normalised because devices may encode the same letter differently, such as é as one character or
 * as e plus an accent.
 */
const derive = (password: string, salt: Buffer) =>
  new Promise<Buffer>((resolve, reject) =>
    scrypt(password.normalize('NFKC'), salt, KEY_BYTES, (error, key) =>
      error ? reject(error) : resolve(key),
    ),
  );

export const hashPassword = async (password: string): Promise<string> => {
  const salt = randomBytes(16);
  return `scrypt$${salt.toString('base64')}$${(await derive(password, salt)).toString('base64')}`;
};

/** Takes equally long without a stored password, so that the time does not reveal who has an account. */
export const passwordMatches = async (password: string, stored: string | null): Promise<boolean> => {
  const [, salt, key] = (stored ?? '').split('$');
  const derived = await derive(password, Buffer.from(salt ?? '', 'base64'));
  // timingSafeEqual throws on unequal lengths, so a missing key needs a filler of KEY_BYTES. The
  // check of `key` then makes the result false regardless.
  const expected = key ? Buffer.from(key, 'base64') : Buffer.alloc(KEY_BYTES);
  return timingSafeEqual(derived, expected) && Boolean(key);
};

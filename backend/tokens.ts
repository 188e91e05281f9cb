/*
 * Issues and checks HS256 tokens and turns their claims into a caller. A request's token goes
 * through `readToken`, which returns claims or a fault, and valid claims then go to `callerOf`.
 */
import { createHmac, timingSafeEqual } from 'node:crypto';
import type { Caller, Claims } from './contract';

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');
const HEADER = encode({ alg: 'HS256', typ: 'JWT' });
const sign = (text: string, secret: string) => createHmac('sha256', secret).update(text).digest();

export const NOBODY: Caller = { role: 'anon', userId: null, claims: { role: 'anon' } };

export function signToken(claims: Record<string, unknown>, secret: string): string {
  const text = `${HEADER}.${encode(claims)}`;
  return `${text}.${sign(text, secret).toString('base64url')}`;
}

/** The same secret gives the same key at every start, so that a built app keeps working. */
export const makeAnonKey = (secret: string) =>
  signToken({ iss: 'supabase', role: 'anon', iat: 1735689600, exp: 2051222400 }, secret);

export type TokenFault = 'invalid' | 'expired';

export function readToken(token: string, secret: string, now = Date.now()): Claims | TokenFault {
  const [header, body, signature, ...rest] = token.split('.');
  // The header must equal our own letter for letter, so a token that names another algorithm fails
  // here.
  if (header !== HEADER || !body || !signature || rest.length) return 'invalid';
  const given = Buffer.from(signature, 'base64url');
  const right = sign(`${header}.${body}`, secret);
  // `timingSafeEqual` throws on unequal lengths, so the lengths are compared first. The claims are
  // parsed only after the signature matches.
  if (given.length !== right.length || !timingSafeEqual(given, right)) return 'invalid';
  const claims = JSON.parse(Buffer.from(body, 'base64url').toString()) as Claims;
  // `exp` is in seconds and `now` in milliseconds. A token expires at the exact moment of `exp`;
  // one without a numeric `exp` does not expire.
  if (typeof claims.exp === 'number' && claims.exp * 1000 <= now) return 'expired';
  return claims;
}

export function callerOf(claims: Claims): Caller | null {
  // Tokens for other purposes have no role and so identify nobody.
  if (claims.role === 'authenticated' && claims.sub) {
    return { role: 'authenticated', userId: claims.sub, claims };
  }
  return claims.role === 'anon' ? { ...NOBODY, claims } : null;
}

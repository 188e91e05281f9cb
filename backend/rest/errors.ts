import type { Caller } from '../contract';
import { HttpError } from '../http';

export function restError(
  status: number,
  code: string,
  message: string,
  details: string | null = null,
): HttpError {
  return new HttpError(status, { code, message, details, hint: null });
}

interface DatabaseError {
  code: string;
  message: string;
  detail?: string;
  hint?: string;
}

const isDatabaseError = (error: unknown): error is DatabaseError =>
  error instanceof Error && 'code' in error && /^[0-9A-Z]{5}$/.test(String(error.code));

/** Turns an error of the database into the answer that a hosted project gives. */
export function databaseRefusal(error: unknown, caller: Caller): unknown {
  if (!isDatabaseError(error)) return error;
  const { code, message, detail, hint } = error;
  return new HttpError(statusOf(code, caller), {
    code,
    message,
    details: detail ?? null,
    hint: hint ?? null,
  });
}

function statusOf(code: string, caller: Caller): number {
  if (code === '23505' || code === '23503') return 409;
  if (code === '42501') return caller.role === 'anon' ? 401 : 403;
  // An upsert contains the same row twice.
  if (code === '21000') return 500;
  // Bad values, failed checks, unknown names, and errors that procedures raise.
  return /^(22|23|42|P0)/.test(code) ? 400 : 500;
}

import { HttpError } from '../http';

/** The client library reads `msg` and `code`. The older names repeat them, since the app reads `error_code`. */
export class AuthError extends HttpError {
  constructor(
    status: number,
    readonly code: string,
    message: string,
  ) {
    super(
      status,
      { code, error_code: code, message, msg: message },
      { 'X-Supabase-Api-Version': '2024-01-01' },
    );
  }
}

export const refuse = (status: number, code: string, message: string) => new AuthError(status, code, message);

export const tooSoon = (channel: 'sms' | 'email', seconds: number) =>
  refuse(
    429,
    `over_${channel}_send_rate_limit`,
    `For security purposes, you can only request this after ${seconds} seconds.`,
  );

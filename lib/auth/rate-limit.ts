/** The auth service refuses a code that is asked for too soon, and names the wait in its message. */
export function secondsToWait(message: string): number | null {
  const found = /(?:after|in)\s+(\d+)\s*second/i.exec(message);
  return found ? Number(found[1]) : null;
}

/** A refusal that names no time. */
export const isRateLimit = (message: string): boolean =>
  /rate limit (exceeded|reached)|too many requests|over_(email|sms|phone)_send_rate_limit/i.test(message);

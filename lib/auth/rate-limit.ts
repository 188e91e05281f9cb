/** Reads the seconds to wait from the message that a code was requested too soon. Null for other messages. */
export function secondsToWait(message: string): number | null {
  const found = /(?:after|in)\s+(\d+)\s*second/i.exec(message);
  return found ? Number(found[1]) : null;
}

/** Whether the service refuses further requests without naming a time to wait. */
export const isRateLimit = (message: string): boolean =>
  /rate limit (exceeded|reached)|too many requests|over_(email|sms|phone)_send_rate_limit/i.test(message);

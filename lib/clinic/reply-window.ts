import { type ClinicMessage, hasReply, isNotice } from '@/lib/clinic/messages';

const REPLY_MS = 24 * 3_600_000;
const ADDITION_MS = 30 * 60_000;

/**
 * Whether the user may still reply to a message, or add to their reply. Both time limits count from the time of the
 * message.
 */
export type ReplyWindow = 'reply' | 'add' | 'tooLateToReply' | 'tooLateToAdd';

/** Returns null for a notice, which takes no reply. */
export function replyWindow(message: ClinicMessage, now: Date): ReplyWindow | null {
  if (isNotice(message)) return null;
  const age = now.getTime() - Date.parse(message.created_at);
  if (hasReply(message)) return age <= ADDITION_MS ? 'add' : 'tooLateToAdd';
  return age <= REPLY_MS ? 'reply' : 'tooLateToReply';
}

import { type ClinicMessage, fetchMessage, hasReply, messages, type Outcome } from '@/lib/clinic/messages';
import { replyWindow } from '@/lib/clinic/reply-window';

/** The server's answer to words that would replace an earlier reply, or come too late to be added to it. */
const REPLIED_ALREADY = '23514';

/**
 * Replies, or adds to the reply that is there, marked by `more`. Returns the message as it then is. Another tab may
 * have replied since this one has read the message.
 */
export async function sendReply(
  message: ClinicMessage,
  text: string,
  more: string,
): Promise<ClinicMessage | Exclude<Outcome, 'sent'>> {
  const change = {
    status: 'replied',
    reply_text: hasReply(message) ? `${message.reply_text}\n${more} ${text}` : text,
    responded_at: message.responded_at ?? new Date().toISOString(),
  };
  const { data, error } = await messages().update(change).eq('id', message.id).select('id');
  if (!error) return data.length > 0 ? { ...message, ...change } : 'gone';
  if (error.code !== REPLIED_ALREADY) return 'failed';

  const reply = await fetchMessage(message.id);
  if (!reply.success) return 'failed';
  const latest = reply.data;
  const lines = `\n${latest.reply_text}\n`;
  const began = !hasReply(message) && lines.startsWith(`\n${text}\n`);
  // They were stored before, and only the confirmation was lost.
  if (began || lines.includes(`\n${more} ${text}\n`)) return latest;
  const isNews = latest.reply_text !== message.reply_text;
  return isNews && replyWindow(latest, new Date()) === 'add' ? sendReply(latest, text, more) : 'late';
}

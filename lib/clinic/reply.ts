import { type ClinicMessage, fetchMessage, hasReply, messages, type Outcome } from '@/lib/clinic/messages';
import { replyWindow } from '@/lib/clinic/reply-window';

/**
 * Error code of the server for a text that would replace an earlier reply, or that comes too late to be added to it.
 */
const REPLIED_ALREADY = '23514';

/**
 * Sends a reply, or adds the text to an earlier one, marked by `more`. Resolves to the updated message. Another tab may
 * have replied since this one loaded the message.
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
  // The text was stored before, and only the confirmation was lost.
  if (began || lines.includes(`\n${more} ${text}\n`)) return latest;
  const isNews = latest.reply_text !== message.reply_text;
  return isNews && replyWindow(latest, new Date()) === 'add' ? sendReply(latest, text, more) : 'late';
}

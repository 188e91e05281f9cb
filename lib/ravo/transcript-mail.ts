/*
 * Turns the AI's history into a text with one paragraph per line spoken, emails it and reports the
 * result as a toast. The cooldown lives in the shared view: the countdown writes the seconds left
 * there, and `send` reads them back before it starts.
 */
import { getI18n } from '@/constants/i18n';
import { sendRavoSummaryEmail } from '@/lib/ai-service/chat';
import { getLocalDateString } from '@/lib/dates/local-date';
import { NetToast } from '@/lib/net-toast';
import { createCountdown } from '@/lib/ravo/countdown';
import type { Talk } from '@/lib/ravo/talk';

const COOLDOWN_SECONDS = 60;
const YOU = { zh: '你', en: 'You' };

/** Emails the conversation to the user, at most once a minute. */
export function createTranscriptMail(talk: Talk) {
  const { show, store } = talk;
  const cooldown = createCountdown((seconds) => show({ transcriptCooldownLeft: seconds }));
  let sending = false;

  async function send(): Promise<void> {
    // `sending` blocks a second tap while the request runs; the cooldown takes over only after a
    // success, so a failed email can be retried at once.
    if (sending || store.get().transcriptCooldownLeft > 0) return;
    const locale = talk.language();
    const t = getI18n(locale);
    const lines = talk.history.filter(({ content }) => content.trim());
    if (lines.length === 0) return NetToast.warning(t.ravoEmailNoConversation);

    sending = true;
    const summary = lines
      .map(({ role, content }) => `${role === 'user' ? YOU[locale] : 'Ravo'}: ${content.trim()}`)
      .join('\n\n');
    const sent = await sendRavoSummaryEmail(summary, getLocalDateString(), locale);
    sending = false;
    if (sent.ok) {
      cooldown.start(COOLDOWN_SECONDS);
      return NetToast.success(t.ravoEmailSent);
    }
    console.log('[Ravo] transcript email failed:', sent.error);
    // Any error text that contains "email", in upper or lower case, selects the first message.
    NetToast.warning(/email/i.test(sent.error) ? t.ravoEmailNoEmail : t.ravoEmailFailed);
  }

  return { send, stop: cooldown.stop };
}

import type { AppLocale } from '@/constants/i18n';
import { currentPeriod, type SignedInPeriod } from '@/lib/auth/signed-in-period';
import {
  type Answer,
  type ClinicMessage,
  fetchMessage,
  fetchNews,
  markSeen,
  type MessageExcerpt,
  type Outcome,
  sendAnswer,
} from '@/lib/clinic/messages';
import { sendReply } from '@/lib/clinic/reply';
import {
  addNotification,
  isClinicDismissed,
  markNotificationReadByIdentifier,
} from '@/lib/notifications/inbox';
import { getQuickLocale } from '@/lib/settings/locale';
import { APP_EVENT_CLINIC_NOTICE_ACKED, emitAppEvent } from '@/lib/tab-events';
import { createLatest } from '@/lib/utils/latest';
import { createStore } from '@/lib/utils/store';

const TEXTS = {
  zh: { from: (sender: string) => `来自 ${sender} 的消息`, sender: '营养师', more: '[补充]' },
  en: { from: (sender: string) => `Message from ${sender}`, sender: 'your dietitian', more: '[More]' },
};
export const senderOf = (message: MessageExcerpt, locale: AppLocale): string =>
  message.sender_name || TEXTS[locale].sender;

const identifierOf = ({ id }: Pick<ClinicMessage, 'id'>) => `clinic:${id}`;

/** Copies the messages into the inbox. The newest one is added last, which puts it at the top. */
function copyToInbox(recent: readonly MessageExcerpt[]): void {
  const locale = getQuickLocale();
  for (const message of [...recent].reverse()) {
    const identifier = identifierOf(message);
    if (isClinicDismissed(identifier)) continue;
    const title = message.title || TEXTS[locale].from(senderOf(message, locale));
    const read = message.status !== 'sent';
    const entry = { type: 'clinic' as const, title, body: message.body, identifier };
    addNotification(entry, Date.parse(message.created_at), read);
    if (read) markNotificationReadByIdentifier(identifier);
  }
}

interface Shown {
  /** The message that needs an answer. It is shown until it has one. */
  pending: ClinicMessage | null;
  /** The message that was opened from the inbox. */
  viewed: ClinicMessage | null;
}

const sendWords = (message: ClinicMessage, text: string) =>
  sendReply(message, text, TEXTS[getQuickLocale()].more);

/** The messages between the clinic and the signed-in user. */
export function createConversation() {
  const shown = createStore<Shown>({ pending: null, viewed: null });
  const polls = createLatest();
  const openings = createLatest();
  let running: Promise<void> | null = null;
  let isWriting = false;
  let isAnswering = false;
  /** Whether a poll found a message while the user was writing or an answer was being sent. */
  let postponed = false;

  const show = (change: Partial<Shown>) => shown.set((now) => ({ ...now, ...change }));

  /** Fetches new messages. If a poll is running already, this call waits for that one. */
  async function poll(): Promise<void> {
    const period = currentPeriod();
    if (period) await (running ??= look(period));
  }

  async function look(period: SignedInPeriod): Promise<void> {
    const run = polls.begin();
    try {
      const { recent, next } = await fetchNews();
      if (!run.isCurrent() || !period.isCurrent()) return;
      copyToInbox(recent);
      if (!next || next.id === shown.get().pending?.id) return;
      if (isWriting || isAnswering) {
        postponed = true;
        return;
      }
      show({ pending: next });
      markSeen(next);
      markNotificationReadByIdentifier(identifierOf(next));
    } finally {
      if (run.isCurrent()) running = null;
    }
  }

  /** Notes whether the user is writing. Meanwhile no other message replaces the one on the screen. */
  function setWriting(writing: boolean): void {
    isWriting = writing;
    if (writing || !postponed) return;
    postponed = false;
    void poll();
  }

  /** Starts a new poll in place of a running one, which may have begun before the answer was stored. */
  function pollAnew(): void {
    isWriting = postponed = false;
    polls.cancel();
    running = null;
    void poll();
  }

  return {
    shown,
    poll,

    /** Sends an answer. If that fails, the message stays on the screen. */
    async answer(message: ClinicMessage, answer: Answer): Promise<Outcome> {
      isAnswering = true;
      const outcome =
        answer.status === 'replied'
          ? await sendWords(message, answer.text)
          : await sendAnswer(message.id, answer.status);
      isAnswering = false;
      if (typeof outcome === 'string' && outcome !== 'sent') return outcome;
      markNotificationReadByIdentifier(identifierOf(message));
      show({ pending: null });
      if (message.kind === 'release') emitAppEvent(APP_EVENT_CLINIC_NOTICE_ACKED);
      pollAnew();
      return 'sent';
    },

    /** Opens a message from the inbox. Resolves to false if it could not be loaded. */
    async open(id: number): Promise<boolean> {
      const opening = openings.begin();
      const message = await fetchMessage(id);
      // Another message was opened meanwhile, and the user may be replying to it.
      if (!opening.isCurrent()) return true;
      if (!message.success) return false;
      show({ viewed: message.data });
      markSeen(message.data);
      return true;
    },

    async reply(message: ClinicMessage, text: string): Promise<Outcome> {
      const replied = await sendWords(message, text);
      if (typeof replied === 'string') return replied;
      show({ viewed: replied });
      markNotificationReadByIdentifier(identifierOf(message));
      pollAnew();
      return 'sent';
    },

    /** Closes a message from the inbox, or one that the clinic has deleted. */
    close(): void {
      const next = shown.get().pending !== null;
      show({ pending: null, viewed: null });
      if (next) pollAnew();
      else setWriting(false);
    },

    setWriting,
  };
}

export type Conversation = ReturnType<typeof createConversation>;

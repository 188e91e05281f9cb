/*
 * Shows one clinic message in a dialog, either waiting for an answer or opened again for reading.
 * Both forms share a draft, which holds the reply text, the sending state and the last outcome,
 * and which supplies the input field and the buttons while the user writes. The dialogs decide
 * what to send by handing the draft a job that calls the conversation. A shared card draws the
 * sender, the meal and the message itself.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { DietitianAvatar } from '@/components/clinic/DietitianAvatar';
import { MealReference } from '@/components/clinic/MealReference';
import { ReplyField } from '@/components/clinic/ReplyField';
import { texts } from '@/components/clinic/texts';
import { useDictation } from '@/components/clinic/useDictation';
import { AppText } from '@/components/ui/AppText';
import { DialogCard, type DialogAction } from '@/components/ui/DialogCard';
import { Live } from '@/components/ui/Live';
import { type AppLocale, fmt } from '@/constants/i18n';
import { fade, Radius, Space, Status } from '@/constants/theme';
import { useMinute } from '@/hooks/useLive';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { type Conversation, senderOf } from '@/lib/clinic/conversation';
import { type Answer, type ClinicMessage, hasReply, isNotice, type Outcome } from '@/lib/clinic/messages';
import { replyWindow } from '@/lib/clinic/reply-window';
import { formatWideTime } from '@/lib/settings/units';

interface Props {
  message: ClinicMessage;
  conversation: Conversation;
}

/** A message that asks for an answer. The dialog stays open until the user has answered. */
export function PendingMessage({ message, conversation }: Props) {
  const t = useTexts(texts);
  const draft = useDraft(conversation);
  // `busy` says that something is being sent, `sending` says which answer. Together they let the
  // pressed button show progress while the others are merely disabled.
  const { busy, sending } = draft;
  const answer = (choice: Answer) => draft.send(choice.status, () => conversation.answer(message, choice));
  const gotIt = (label: string): DialogAction => ({
    label,
    kind: 'main',
    busy: sending === 'acked',
    disabled: busy && sending !== 'acked',
    onPress: () => answer({ status: 'acked' }),
  });
  // Decides only whether the reply button is offered. A reply already being written keeps its send
  // button when the window ends.
  const mayReply = replyWindow(message, useMinute(true)) === 'reply';

  // The list is built up by case: a notice has a single button, writing replaces the list with the
  // draft's buttons, and otherwise replying, if still possible, and declining are added.
  let actions: DialogAction[] = [gotIt(t.clinicMsgAck)];
  if (isNotice(message)) actions = [gotIt(t.clinicNoticeGotIt)];
  else if (draft.writing) actions = draft.actions((text) => answer({ status: 'replied', text }));
  else {
    const decline = () => answer({ status: 'declined' });
    actions.push(...(mayReply ? [{ label: t.clinicMsgReply, disabled: busy, onPress: draft.open }] : []), {
      label: t.clinicMsgDecline,
      disabled: busy,
      busy: sending === 'declined',
      onPress: decline,
    });
  }
  // The empty `onClose` ignores attempts to dismiss the dialog, so the buttons are the way out.
  return (
    <MessageCard message={message} actions={actions} field={draft.field} onClose={() => {}}>
      {!isNotice(message) && !draft.writing && <Hint>{t.reply}</Hint>}
    </MessageCard>
  );
}

/** A message opened from the inbox, with the user's reply if there is one. */
export function ViewedMessage({ message, conversation }: Props) {
  const t = useTexts(texts);
  const colors = useColors();
  const locale = useLanguage();
  const draft = useDraft(conversation);
  // The value also serves as the key of the hint's text. If it is empty, there is no hint.
  const window = replyWindow(message, useMinute(true));
  const isOpen = window === 'reply' || window === 'add';

  const actions =
    // A first reply may still be sent if its time ran out while the user was writing. The server refuses a late
    // addition.
    draft.writing
      ? draft.actions((text) => draft.send('replied', () => conversation.reply(message, text)))
      : [
          { label: t.close, kind: 'cancel' as const, onPress: conversation.close },
          ...(isOpen
            ? [
                {
                  label: window === 'add' ? t.addToReply : t.clinicMsgReply,
                  kind: 'main' as const,
                  onPress: draft.open,
                },
              ]
            : []),
        ];
  // Without a response time this stays empty, and the filter below drops it together with the
  // separator.
  const repliedAt = message.responded_at && shortTime(message.responded_at, locale);
  return (
    <MessageCard
      message={message}
      actions={actions}
      field={draft.field}
      cross
      onClose={() => !draft.busy && conversation.close()}
    >
      {hasReply(message) && (
        <View style={[styles.box, { backgroundColor: fade(Status.good, 0.12) }]}>
          <AppText size="caption" tone="success" weight="semiBold">
            {[t.youReplied, repliedAt].filter(Boolean).join(' · ')}
          </AppText>
          <AppText size="body" style={{ color: colors.text }}>
            {message.reply_text}
          </AppText>
        </View>
      )}
      {window && !(draft.writing && window === 'tooLateToReply') && <Hint>{t[window]}</Hint>}
    </MessageCard>
  );
}

/**
 * Maps each unsuccessful outcome to the key of its text. 'sent' has no entry, so check for it
 * before looking one up.
 */
const EXPLAINED = { failed: 'notSent', gone: 'messageGone', late: 'repliedAlready' } as const;

/** The state of a reply that is being written or sent. After a failure the text stays. */
function useDraft(conversation: Conversation) {
  const t = useTexts(texts);
  const [writing, setWriting] = useState(false);
  const [text, setText] = useState('');
  const [sending, setSending] = useState<Answer['status'] | null>(null);
  const [outcome, setOutcome] = useState<Outcome>('sent');
  const { busy, run } = useOneAtATime();
  // Dictation writes into the same text as the keyboard, which is why it has to stop before the
  // draft is closed or sent.
  const dictation = useDictation(setText);

  // Opens or closes the input and tells the conversation. The text is left alone, so a cancelled
  // reply is still there when the user opens the input again.
  const change = (open: boolean) => {
    if (!open) dictation.stop();
    setWriting(open);
    setOutcome('sent');
    conversation.setWriting(open);
  };

  // Runs the job for any kind of answer, not just for replies, so a failed acknowledgement shows
  // its error through the same field.
  const send = (status: Answer['status'], job: () => Promise<Outcome>) =>
    void run(async () => {
      dictation.stop();
      setSending(status);
      setOutcome('sent');
      const result = await job();
      setSending(null);
      setOutcome(result);
      // On any other outcome the input stays open with its text, ready for another try.
      if (result !== 'sent') return;
      setWriting(false);
      setText('');
    });

  // The error can appear without the input, for instance when declining has failed.
  const field = (writing || outcome !== 'sent') && (
    <>
      {writing && <ReplyField text={text} onChange={setText} dictation={dictation} />}
      {outcome !== 'sent' && (
        <Live urgent>
          <AppText size="small" tone="error">
            {t[EXPLAINED[outcome]]}
          </AppText>
        </Live>
      )}
    </>
  );
  const close: DialogAction = { label: t.close, kind: 'main', onPress: conversation.close };
  const reply = (onSend: (text: string) => void): DialogAction[] => [
    { label: t.cancel, kind: 'cancel', disabled: busy, onPress: () => change(false) },
    {
      label: t.clinicMsgSend,
      kind: 'main',
      busy,
      disabled: text.trim() === '',
      // Surrounding spaces are not sent, and a text of spaces alone leaves the button disabled.
      onPress: () => onSend(text.trim()),
    },
  ];
  // If the message is gone or already answered, sending again cannot succeed, so closing replaces
  // the buttons for cancelling and sending.
  const actions = (onSend: (text: string) => void) =>
    outcome === 'gone' || outcome === 'late' ? [close] : reply(onSend);
  return { writing, busy, sending, field, actions, send, open: () => change(true) };
}

/** Formats a time as "5/1, 02:30 PM", or in Chinese as "5/1 14:30". */
function shortTime(iso: string, locale: AppLocale): string {
  const at = new Date(iso);
  return `${at.getMonth() + 1}/${at.getDate()}${locale === 'en' ? ', ' : ' '}${formatWideTime(at, locale)}`;
}

interface CardProps {
  message: ClinicMessage;
  actions: DialogAction[];
  field: ReactNode;
  cross?: boolean;
  onClose: () => void;
  children: ReactNode;
}

/**
 * Whatever is not named here, such as the buttons, the field and the closing behaviour, passes
 * unchanged to `DialogCard`.
 */
function MessageCard({ message, children, ...dialog }: CardProps) {
  const t = useTexts();
  const colors = useColors();
  const locale = useLanguage();
  // Only a notice may bring its own title. An empty one falls back to the common header.
  const title = (isNotice(message) && message.title) || t.clinicMsgHeader;
  const from = { sender: senderOf(message, locale), time: shortTime(message.created_at, locale) };
  return (
    <DialogCard {...dialog} visible asks icon={<DietitianAvatar />} title={title}>
      <AppText size="caption" tone="muted" balanced style={styles.centred}>
        {fmt(t.clinicMsgFrom, from)}
      </AppText>
      {message.meal_record_id !== null && <MealReference mealId={message.meal_record_id} />}
      <View style={[styles.box, { backgroundColor: fade(colors.tint, 0.1) }]}>
        <AppText size="body">{message.body}</AppText>
      </View>
      {children}
    </DialogCard>
  );
}

function Hint({ children }: { children: string }) {
  return (
    <AppText size="caption" tone="muted" style={styles.hint}>
      {children}
    </AppText>
  );
}

const styles = StyleSheet.create({
  centred: { textAlign: 'center' },
  box: { alignSelf: 'stretch', gap: Space.xs, padding: Space.m, borderRadius: Radius.row },
  hint: { alignSelf: 'stretch' },
});

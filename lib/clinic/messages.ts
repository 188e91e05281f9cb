import { supabase } from '@/lib/supabase';
import type { Result } from '@/lib/utils/result';

/** A message from the clinic, with the user's answer. */
export interface ClinicMessage {
  id: number;
  sender_name: string | null;
  /** "release" and "claim" are notices; anything else is a message, which can be replied to. */
  kind: string;
  title: string | null;
  body: string;
  /** "sent" until the user has seen it, then "read", and "acked", "declined" or "replied" once answered */
  status: string;
  created_at: string;
  meal_record_id: number | null;
  reply_text?: string | null;
  /** Null while it is unanswered */
  responded_at?: string | null;
}
/** What the inbox shows of a message. */
export type MessageExcerpt = Pick<
  ClinicMessage,
  'id' | 'sender_name' | 'title' | 'body' | 'status' | 'created_at'
>;

export type Answer = { status: 'acked' | 'declined' } | { status: 'replied'; text: string };

/**
 * The result of sending an answer.
 *
 * - gone: the clinic has withdrawn the message or the invitation meanwhile
 * - late: there is another reply already, and it is too late to add to it
 */
export type Outcome = 'sent' | 'failed' | 'gone' | 'late';

export const isNotice = ({ kind }: ClinicMessage): boolean => kind === 'release' || kind === 'claim';
export const hasReply = ({ reply_text }: ClinicMessage): boolean => Boolean(reply_text?.trim());

const UNANSWERED = 'id, sender_name, kind, title, body, locale, status, created_at, meal_record_id';
const EXCERPT = 'id, sender_name, title, body, status, created_at';
const WHOLE =
  'id, sender_name, kind, title, body, locale, status, created_at, reply_text, responded_at, meal_record_id';

const MOST_UNANSWERED = 5;
const MOST_RECENT = 20;
const RECENT_MS = 30 * 86_400_000;

// The queries have no filter by user, since the server returns only the user's own messages.
export const messages = () => supabase.from('clinic_messages');
const unanswered = () =>
  messages().select(UNANSWERED).is('responded_at', null).order('created_at', { ascending: false });

async function isInvited(): Promise<boolean> {
  const { count } = await supabase
    .from('clinic_claim_requests')
    .select('id', { count: 'exact', head: true })
    .eq('status', 'pending');
  return Boolean(count);
}

/**
 * The next message to answer. Notices of a release come first. While an invitation is pending, no other message is
 * next; otherwise it is the newest one.
 */
async function nextOf(newest: readonly ClinicMessage[]): Promise<ClinicMessage | null> {
  const release = newest.find(({ kind }) => kind === 'release');
  if (release || newest.length === 0) return release ?? null;
  if (!(await isInvited())) return newest[0];
  if (newest.length < MOST_UNANSWERED) return null;
  // A notice of a release comes before the invitation, and may be older than the messages in `newest`.
  return (await unanswered().eq('kind', 'release').limit(1)).data?.[0] ?? null;
}

/** The messages of the last month, and the one to answer next. */
export async function fetchNews(): Promise<{ recent: MessageExcerpt[]; next: ClinicMessage | null }> {
  const since = new Date(Date.now() - RECENT_MS).toISOString();
  const [open, recent] = await Promise.all([
    unanswered().limit(MOST_UNANSWERED),
    messages()
      .select(EXCERPT)
      .gte('created_at', since)
      .order('created_at', { ascending: false })
      .limit(MOST_RECENT),
  ]);
  return { recent: recent.data ?? [], next: await nextOf(open.data ?? []) };
}

export async function fetchMessage(id: number): Promise<Result<ClinicMessage>> {
  const { data, error } = await messages().select(WHOLE).eq('id', id).limit(1);
  const message: ClinicMessage | undefined = data?.[0];
  return message
    ? { success: true, data: message }
    : { success: false, error: error?.message ?? 'no such message' };
}

/**
 * Marks the message as read without waiting for the server. The request may arrive after the user's answer, so it
 * changes the status only if that is still "sent".
 */
export function markSeen({ id, status }: ClinicMessage): void {
  if (status !== 'sent') return;
  const seen = { status: 'read', read_at: new Date().toISOString() };
  void messages().update(seen).eq('id', id).eq('status', 'sent').then();
}

/** Sends an answer without a text. */
export async function sendAnswer(id: number, status: 'acked' | 'declined'): Promise<Outcome> {
  const { error } = await messages()
    .update({ status, reply_text: null, responded_at: new Date().toISOString() })
    .eq('id', id)
    // An earlier reply whose confirmation was lost must not be wiped out.
    .is('responded_at', null);
  return error ? 'failed' : 'sent';
}

/*
 * Turns the stored notifications into the flat list that the notification centre scrolls through,
 * and computes where each item lies. buildInboxList mixes single messages and group headings in
 * one array; heightOf and placeOf then work from the kind of each item, so nothing has to be
 * measured. This holds as long as the two height constants match what is drawn. timeAgo stands
 * apart and writes the time of a message.
 */
import { texts } from '@/components/notifications/texts';
import { type GroupType, NOTIF_GROUP_ORDER } from '@/components/notifications/types';
import { type AppLocale, fmt } from '@/constants/i18n';
import { textsIn } from '@/hooks/useTexts';
import type { AppNotification } from '@/lib/notifications/inbox';
import { formatTimeDisplay, getTimeFormat } from '@/lib/settings/units';
import { round } from '@/lib/utils/round';

/**
 * Both heights go into the computed positions. If the drawn height of a row or heading changes,
 * its constant has to change too, or the scroll positions drift.
 */
export const ROW_HEIGHT = 74;
export const GROUP_HEIGHT = 48;

/**
 * `key` identifies an item in the list. A group carries its messages even while it is closed.
 */
export type InboxItem =
  | { kind: 'row'; key: string; entry: AppNotification }
  | { kind: 'group'; key: string; type: GroupType; entries: AppNotification[]; expanded: boolean };

/** Lists the clinic's messages one by one, then all others in groups. Only `expanded` groups show their messages. */
export function buildInboxList(list: AppNotification[], expanded: readonly GroupType[]): InboxItem[] {
  const rows = (entries: AppNotification[]) =>
    entries.map((entry) => ({ kind: 'row' as const, key: entry.id, entry }));
  const groups = NOTIF_GROUP_ORDER.flatMap((type): InboxItem[] => {
    // Filtering keeps the order of `list`, so messages within a group are in the order in which
    // they were passed in.
    const entries = list.filter((entry) => entry.type === type);
    if (entries.length === 0) return [];
    const isOpen = expanded.includes(type);
    // The prefix keeps the key of a heading, such as "g:meal", apart from the message ids that the
    // rows use.
    const group = { kind: 'group' as const, key: `g:${type}`, type, entries, expanded: isOpen };
    return [group, ...(isOpen ? rows(entries) : [])];
  });
  return [...rows(list.filter((entry) => entry.type === 'clinic')), ...groups];
}

export const heightOf = (items: readonly InboxItem[]): number =>
  items.reduce((sum, { kind }) => sum + (kind === 'row' ? ROW_HEIGHT : GROUP_HEIGHT), 0);

/** The position and height of an item, as the list needs them. */
export function placeOf(items: ArrayLike<InboxItem> | null | undefined, index: number) {
  // For a group followed by two rows, index 2 gives offset 48 + 74 = 122 and length 196 - 122 =
  // 74. A missing list or an index past the end gives length 0.
  const before = Array.from(items ?? []).slice(0, index + 1);
  const offset = heightOf(before.slice(0, index));
  return { index, offset, length: heightOf(before) - offset };
}

/** "19:30 - 5m ago". After a day, the date comes first. */
export function timeAgo(timestamp: number, locale: AppLocale, now = Date.now()): string {
  const t = textsIn(locale, texts);
  const at = new Date(timestamp);
  const clock = formatTimeDisplay(at, getTimeFormat(), locale);
  // A timestamp ahead of `now` gives a negative number and so counts as just now.
  const seconds = (now - timestamp) / 1000;
  if (seconds < 60) return `${clock} - ${t.justNow}`;
  if (seconds < 3600) return `${clock} - ${fmt(t.minutesAgo, { n: round(seconds / 60) })}`;
  if (seconds < 86_400) return `${clock} - ${fmt(t.hoursAgo, { n: round(seconds / 3600) })}`;
  // getMonth counts from 0, so January needs the 1 added.
  const date = `${at.getMonth() + 1}/${at.getDate()}`;
  return `${date} ${clock} - ${fmt(t.daysAgo, { n: round(seconds / 86_400) })}`;
}

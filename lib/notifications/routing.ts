import type { ImperativeRouter } from 'expo-router';

import { addNotification, type AppNotificationType } from '@/lib/notifications/inbox';
import { isJoggingOpen } from '@/lib/jogging/open-page';
import type { NotificationInfo } from '@/lib/platform/notifications';
import { resetTo } from '@/lib/startup/reset-to';
import {
  APP_EVENT_CLOSE_HOME_MODALS,
  APP_EVENT_REMINDER_TAP,
  emitAppEvent,
  emitAppEventWithPayload,
} from '@/lib/tab-events';
import { isRecord } from '@/lib/utils/json';

/** Open windows need this time to close before the screen changes. */
const NAVIGATE_MS = 400;
/** The event is sent after this time, when the new screen is mounted and can receive it. */
const TELL_MS = 550;

export interface ReminderData {
  /** "water", "meal", "supplement", "exercise", or another sender's own type. */
  reminderType?: string;
  mealType?: string;
  deepLink?: string;
}

/**
 * The data of a notification. Our own reminders have it at the top level; the server's messages may have it
 * in `body`.
 */
export function extractReminderData(data: unknown): ReminderData {
  if (!isRecord(data)) return {};
  const nested = isRecord(data.body) ? data.body : {};
  const text = (key: keyof ReminderData) =>
    [data[key], nested[key]].find((value) => typeof value === 'string');
  return { reminderType: text('reminderType'), mealType: text('mealType'), deepLink: text('deepLink') };
}

const INBOX_TYPES: readonly string[] = ['meal', 'water', 'supplement', 'exercise', 'evaluation'];
const isInboxType = (type: string): type is AppNotificationType => INBOX_TYPES.includes(type);

/** Copies a reminder into the inbox. Other notifications do not belong there. */
export function copyToInbox(shown: NotificationInfo, time?: number | null): void {
  const { reminderType } = extractReminderData(shown.data);
  if (!reminderType) return;
  const entry = {
    type: isInboxType(reminderType) ? reminderType : ('system' as const),
    title: shown.title ?? '',
    body: shown.body ?? '',
    identifier: shown.identifier,
  };
  addNotification(entry, time ?? undefined);
}

/** The tab that is named in the link's path or, if the path is empty, in its host. */
export function tabOfLink(link: string | undefined): '/(tabs)' | '/(tabs)/track' | '/(tabs)/center' {
  const [, host = '', path = ''] = /^(?:[a-z][\w+.-]*:\/\/([^/?#]*))?([^?#]*)/i.exec(link ?? '') ?? [];
  const place = path.replace(/^\/+/, '') || host;
  if (place.includes('track')) return '/(tabs)/track';
  return place.includes('ai') || place.includes('center') ? '/(tabs)/center' : '/(tabs)';
}

type Router = Pick<
  ImperativeRouter,
  'push' | 'navigate' | 'dismissTo' | 'replace' | 'canDismiss' | 'dismissAll'
>;

function openWater(router: Router): void {
  try {
    router.push('/water');
  } catch (error) {
    console.warn('[notif] push /water failed, trying navigate:', error);
    router.navigate('/water');
  }
}

function openJogging(router: Router): void {
  if (isJoggingOpen()) router.dismissTo('/jogging');
  else router.push('/jogging');
}

/** Whether the home screen has a card for this reminder. */
export const isOnHome = (reminderType: string | undefined): reminderType is 'meal' | 'supplement' =>
  reminderType === 'meal' || reminderType === 'supplement';

/** The pages that belong to reminders. Such a page may already be open, with something begun on it. */
const PAGES: Record<string, string | undefined> = { water: 'water', exercise: 'jogging' };

/** Whether the page of this reminder opens above the current page and closes none. */
export const opensOnTop = (reminderType: string | undefined): boolean =>
  reminderType !== undefined && Object.hasOwn(PAGES, reminderType);

/** Opens the page for a tapped notification. `screen` is the first segment of the current route. */
export function handleReminderNavigation(
  router: Router,
  { reminderType, mealType, deepLink }: ReminderData,
  screen: string | undefined,
): void {
  console.log('[notif] handleReminderNavigation', reminderType, mealType, NAVIGATE_MS);
  emitAppEvent(APP_EVENT_CLOSE_HOME_MODALS);
  if (reminderType && screen && PAGES[reminderType] === screen) return;
  setTimeout(() => {
    if (reminderType === 'water') openWater(router);
    else if (reminderType === 'exercise') openJogging(router);
    else resetTo(router, isOnHome(reminderType) ? '/(tabs)' : tabOfLink(deepLink));
  }, NAVIGATE_MS);
  if (!reminderType) return;
  setTimeout(() => emitAppEventWithPayload(APP_EVENT_REMINDER_TAP, { reminderType, mealType }), TELL_MS);
}

import { useRouter, useSegments } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { useAnyUnstored } from '@/hooks/useUnstored';
import { areRemindersKept, ringsForUser } from '@/lib/auth/reminder-owner';
import { kv } from '@/lib/kv';
import {
  copyToInbox,
  extractReminderData,
  handleReminderNavigation,
  isOnHome,
  opensOnTop,
  type ReminderData,
} from '@/lib/notifications/routing';
import { syncNutritionTips } from '@/lib/nutrition/tips';
import { notifications, type NotificationInfo } from '@/lib/platform/notifications';
import { cleanupLegacyLocalTTS } from '@/lib/speech/legacy-speech';
import { whenHomeReady } from '@/lib/startup/home-ready';
import { scheduleStartupTask, startStartupQueue } from '@/lib/startup/startup-queue';
import { APP_EVENT_REMINDER_TAP, emitAppEventWithPayload, type ReminderTapPayload } from '@/lib/tab-events';

/**
 * The id of the last handled tap. It is stored, because the system reports the tap that launched the app
 * again at later starts.
 */
const HANDLED_KEY = 'last_handled_notif_id';

/** Opens the page that a tapped notification is about. Also starts the start-up queue. */
export function NotificationHandler() {
  const router = useRouter();
  const [screen] = useSegments() as string[];
  const { user, isAuthenticated, profile } = useAuthContext();
  const userId = user?.id;
  const anyUnstored = useAnyUnstored();
  /**
   * The tap that launched the app, and taps on the sign-in page. They are handled when the user has arrived
   * on the tabs.
   */
  const earlyTaps = useRef<NotificationInfo[]>([]);
  /**
   * Taps that came while a page held something unsaved, which opening another page would lose. When the user
   * is back on the tabs, home shows the cards of these reminders. Without any, the last other tap opens its
   * page.
   */
  const waiting = useRef<{ cards: ReminderTapPayload[]; other?: ReminderData }>({ cards: [] });

  // The tabs are the first screen of every start, even when the user must still sign in or finish the set-up.
  const arrived = screen === '(tabs)' && isAuthenticated && Boolean(profile?.onboarding_completed_at);
  const isFree = arrived && !anyUnstored;

  const handle = useEffectEvent((tap: NotificationInfo) => {
    // The notification was for the previous user of this phone.
    if (!ringsForUser()) return;
    kv.set(HANDLED_KEY, tap.identifier);
    copyToInbox(tap);
    const data = extractReminderData(tap.data);
    const { reminderType, mealType } = data;
    const { cards } = waiting.current;
    if (!anyUnstored || opensOnTop(reminderType)) handleReminderNavigation(router, data, screen);
    else if (isOnHome(reminderType)) cards.push({ reminderType, mealType });
    else waiting.current.other = data;
  });

  const receive = useEffectEvent((tap: NotificationInfo) => {
    if (userId && screen !== 'login') handle(tap);
    else if (userId ? ringsForUser() : areRemindersKept()) earlyTaps.current.push(tap);
  });

  useEffect(() => {
    cleanupLegacyLocalTTS();
    const launchedBy = notifications.getLaunchTap();
    earlyTaps.current = launchedBy ? [launchedBy] : [];
    startStartupQueue();
    scheduleStartupTask(syncNutritionTips, 'nutrition-tips');
    return notifications.onTap((tap) => {
      // Some systems report the launching tap here, too, but `earlyTaps` already holds it.
      if (tap.identifier !== launchedBy?.identifier) receive(tap);
    });
  }, []);

  useEffect(() => {
    if (userId && !ringsForUser()) {
      // These taps were for the previous user of this phone.
      const last = earlyTaps.current.at(-1);
      if (last) kv.set(HANDLED_KEY, last.identifier);
      earlyTaps.current = [];
      waiting.current = { cards: [] };
    }
    return () => {
      // After a sign-out by another device, the taps wait until the user signs in again.
      if (!areRemindersKept()) waiting.current = { cards: [] };
    };
  }, [userId]);

  const openWaiting = useEffectEvent(() => {
    const { cards, other } = waiting.current;
    waiting.current = { cards: [] };
    if (cards.length > 0) {
      router.navigate('/(tabs)');
      whenHomeReady(() => cards.forEach((card) => emitAppEventWithPayload(APP_EVENT_REMINDER_TAP, card)));
    } else if (other) handleReminderNavigation(router, other, screen);
  });
  useEffect(() => {
    if (isFree) openWaiting();
  }, [isFree]);

  useEffect(() => {
    if (!arrived) return;
    const taps = earlyTaps.current;
    // The list is emptied at once: a sign-out removes the key, and the next user would get these taps again.
    earlyTaps.current = [];
    for (const tap of taps) if (kv.get(HANDLED_KEY) !== tap.identifier) handle(tap);
  }, [arrived]);

  return null;
}

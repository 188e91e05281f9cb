import { useRouter, useSegments } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { useAnyUnstored } from '@/hooks/useUnstored';
import { ringsForUser } from '@/lib/auth/reminder-owner';
import { kv } from '@/lib/kv';
import {
  copyToInbox,
  extractReminderData,
  handleReminderNavigation,
  isOnHome,
} from '@/lib/notifications/routing';
import { syncNutritionTips } from '@/lib/nutrition/tips';
import { notifications, type NotificationInfo } from '@/lib/platform/notifications';
import { cleanupLegacyLocalTTS } from '@/lib/speech/legacy-speech';
import { whenHomeReady } from '@/lib/startup/home-ready';
import { scheduleStartupTask, startStartupQueue } from '@/lib/startup/startup-queue';
import { APP_EVENT_REMINDER_TAP, emitAppEventWithPayload, type ReminderTapPayload } from '@/lib/tab-events';

/** The last tap that was handled: the system reports the tap that launched the app again at later starts. */
const HANDLED_KEY = 'last_handled_notif_id';

/** Opens the page that a tapped notification is about. Also starts the start-up queue. */
export function NotificationHandler() {
  const router = useRouter();
  const [screen, tab] = useSegments() as string[];
  const { user, isAuthenticated, profile } = useAuthContext();
  const anyUnstored = useAnyUnstored();
  /** The tap that launched the app. It is handled when its user is on the tabs. */
  const launchTap = useRef<NotificationInfo | null>(null);
  /** The reminder whose tap must not close a page with something unstored. Home shows it when the user is there. */
  const later = useRef<ReminderTapPayload | null>(null);

  // Every start begins on the tabs, also when the user must still sign in or finish the set-up.
  const arrived = screen === '(tabs)' && isAuthenticated && Boolean(profile?.onboarding_completed_at);
  const isHomeFree = arrived && !tab && !anyUnstored;

  const handle = useEffectEvent((tap: NotificationInfo) => {
    // Signed out: the notification was for the former user, and the next one must not get it.
    if (!ringsForUser()) return;
    kv.set(HANDLED_KEY, tap.identifier);
    copyToInbox(tap);
    const data = extractReminderData(tap.data);
    const { reminderType, mealType } = data;
    if (anyUnstored && isOnHome(reminderType)) later.current = { reminderType, mealType };
    else handleReminderNavigation(router, data, screen);
  });

  useEffect(() => {
    cleanupLegacyLocalTTS();
    const launchedBy = notifications.getLaunchTap();
    launchTap.current = launchedBy;
    startStartupQueue();
    scheduleStartupTask(syncNutritionTips, 'nutrition-tips');
    return notifications.onTap((tap) => {
      // Some systems report the launching tap here, too. The next effect handles it.
      if (tap.identifier !== launchedBy?.identifier) handle(tap);
    });
  }, []);

  const userId = user?.id;
  useEffect(() => {
    // That reminder was for the user who was here before.
    if (userId && launchTap.current && !ringsForUser()) kv.set(HANDLED_KEY, launchTap.current.identifier);
    return () => {
      later.current = null;
    };
  }, [userId]);

  useEffect(() => {
    const reminder = later.current;
    if (!isHomeFree || !reminder) return;
    later.current = null;
    whenHomeReady(() => emitAppEventWithPayload(APP_EVENT_REMINDER_TAP, reminder));
  }, [isHomeFree]);

  useEffect(() => {
    const tap = launchTap.current;
    if (!arrived || !tap) return;
    // Forget the tap at once: a sign-out removes the key, and the next user would get this tap again.
    launchTap.current = null;
    if (kv.get(HANDLED_KEY) !== tap.identifier) handle(tap);
  }, [arrived]);

  return null;
}

import { useRouter, useSegments } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { kv } from '@/lib/kv';
import { copyToInbox, extractReminderData, handleReminderNavigation } from '@/lib/notifications/routing';
import { syncNutritionTips } from '@/lib/nutrition/tips';
import { notifications, type NotificationInfo } from '@/lib/platform/notifications';
import { cleanupLegacyLocalTTS } from '@/lib/speech/legacy-speech';
import { scheduleStartupTask, startStartupQueue } from '@/lib/startup/startup-queue';

/** The last tap that was handled: the system reports the tap that launched the app again at later starts. */
const HANDLED_KEY = 'last_handled_notif_id';

/** Opens the page that a tapped notification is about. Also starts the start-up queue. */
export function NotificationHandler() {
  const router = useRouter();
  const [screen] = useSegments() as string[];
  const { isAuthenticated, profile } = useAuthContext();
  /** The tap that launched the app. It is handled when its user is on the tabs. */
  const launchTap = useRef<NotificationInfo | null>(null);

  // Every start begins on the tabs, also when the user must still sign in or finish the set-up.
  const arrived = screen === '(tabs)' && isAuthenticated && Boolean(profile?.onboarding_completed_at);

  const handle = useEffectEvent((tap: NotificationInfo) => {
    // Signed out: the notification was for the former user, and the next one must not get it.
    if (!isAuthenticated) return;
    kv.set(HANDLED_KEY, tap.identifier);
    copyToInbox(tap);
    handleReminderNavigation(router, extractReminderData(tap.data), screen);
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

  useEffect(() => {
    const tap = launchTap.current;
    if (!arrived || !tap) return;
    // Forget the tap at once: a sign-out removes the key, and the next user would get this tap again.
    launchTap.current = null;
    if (kv.get(HANDLED_KEY) !== tap.identifier) handle(tap);
  }, [arrived]);

  return null;
}

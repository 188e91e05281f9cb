import { useRouter, useSegments } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { kv } from '@/lib/kv';
import { copyToInbox, extractReminderData, handleReminderNavigation } from '@/lib/notifications/routing';
import { syncNutritionTips } from '@/lib/nutrition/tips';
import { notifications, type NotificationInfo } from '@/lib/platform/notifications';
import { cleanupLegacyLocalTTS } from '@/lib/speech/legacy-speech';
import { scheduleStartupTask, startStartupQueue } from '@/lib/startup/startup-queue';

/** The system reports the tap that launched the app again at later starts. */
const HANDLED_KEY = 'last_handled_notif_id';

/** Opens what a tapped notification is about; also starts the queue of jobs that waited for the first screen. */
export function NotificationHandler() {
  const router = useRouter();
  const [screen] = useSegments() as string[];
  const { isAuthenticated, profile } = useAuthContext();
  /** Waits for its user to arrive. */
  const launchTap = useRef<NotificationInfo | null>(null);

  // The start leads over the tabs for everybody, also for those who are then sent to sign in or set up.
  const arrived = screen === '(tabs)' && isAuthenticated && Boolean(profile?.onboarding_completed_at);

  const handle = useEffectEvent((tap: NotificationInfo) => {
    // What a former user has left in the tray opens nothing, and is not for the next one's inbox.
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
      // Some systems report the launching tap here as well: it has its own way below.
      if (tap.identifier !== launchedBy?.identifier) handle(tap);
    });
  }, []);

  useEffect(() => {
    const tap = launchTap.current;
    if (!arrived || !tap) return;
    // The sign-out removes the key, so the next user would be led to the last one's reminder.
    launchTap.current = null;
    if (kv.get(HANDLED_KEY) !== tap.identifier) handle(tap);
  }, [arrived]);

  return null;
}

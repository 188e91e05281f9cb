import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';

import { onForeground } from '@/lib/platform/app-state';
import {
  getNotificationPermissionStatus,
  registerPushToken,
  requestNotificationPermission,
} from '@/lib/reminders/permission';

/** Whether the phone shows the app's notifications. `onGranted` runs when the user has just allowed them. */
export function useNotificationPermission(userId?: string, onGranted?: () => void) {
  /** Undefined until the phone has answered. */
  const [allowed, setAllowed] = useState<boolean>();

  const take = (now: boolean) => {
    setAllowed(now);
    if (!now || allowed !== false) return;
    onGranted?.();
    if (userId) void registerPushToken(userId);
  };

  const told = useEffectEvent(take);
  const inFront = useIsFocused();
  useEffect(() => {
    if (!inFront) return;
    const look = () => void getNotificationPermissionStatus().then((status) => told(status === 'granted'));
    look();
    // The permission can also change in the system's settings or on another page.
    return onForeground(look);
  }, [inFront]);

  const request = async (): Promise<boolean> => {
    const granted = await requestNotificationPermission();
    take(granted);
    return granted;
  };
  return { allowed, request };
}

/*
 * Runs the permission requests behind the two pages and tells the page what to show. Each round of
 * `next` goes from "ready" through "asking" and "pausing" to "leaving", and then either turns the
 * page or, on the last one, calls `onComplete`. Separately, an effect keeps the health card up to
 * date while the user installs Health Connect.
 */
import { useEffect, useState } from 'react';

import { useOneAtATime } from '@/hooks/useOneAtATime';
import {
  checkHealthConnectAvailability,
  isHealthConnectProviderMissing,
  requestHealthConnectPermission,
} from '@/lib/health/health-connect';
import { LEAVE_MS } from '@/lib/onboarding/place';
import { onForeground } from '@/lib/platform/app-state';
import { notifications } from '@/lib/platform/notifications';
import { permissions } from '@/lib/platform/permissions';
import { createLatest } from '@/lib/utils/latest';
import { wait } from '@/lib/utils/wait';

/** The permissions that each page asks for. */
const PAGES = [
  ['health', 'camera', 'photos'],
  ['notifications', 'microphone'],
] as const;
/**
 * Derived from `PAGES`, so a permission added there fails to compile until `ask` and `NOT_ASKED`
 * have it too.
 */
export type Permission = (typeof PAGES)[number][number];

/** "missing" means that Health Connect is not installed. */
export type PermissionStatus = 'idle' | 'granted' | 'denied' | 'missing';

/** Time in which the user can see the results */
const PAUSE_MS = 1000;

const ask: Record<Permission, () => Promise<boolean>> = {
  health: requestHealthConnectPermission,
  camera: async () => (await permissions.request('camera')) === 'granted',
  // The system's own photo picker needs no permission.
  photos: async () => true,
  notifications: async () => (await notifications.requestPermission()) === 'granted',
  microphone: async () => (await permissions.request('microphone')) === 'granted',
};

/**
 * A request that throws counts as a refusal, so one failing permission cannot stop the round.
 */
async function request(permission: Permission): Promise<PermissionStatus> {
  if (await ask[permission]().catch(() => false)) return 'granted';
  return permission === 'health' && isHealthConnectProviderMissing() ? 'missing' : 'denied';
}

const NOT_ASKED: Record<Permission, PermissionStatus> = {
  health: 'idle',
  camera: 'idle',
  photos: 'idle',
  notifications: 'idle',
  microphone: 'idle',
};

/** Asks for the permissions of each page in turn. The user can go on after a refusal, too. */
export function usePermissionPages(onComplete: () => void) {
  const [page, setPage] = useState(0);
  const [status, setStatus] = useState(NOT_ASKED);
  const [phase, setPhase] = useState<'ready' | 'asking' | 'pausing' | 'leaving'>('ready');
  const [requests] = useState(createLatest);
  useEffect(() => () => requests.cancel(), [requests]);

  useEffect(() => {
    let gone = false;
    const look = async () => {
      const missing = (await checkHealthConnectAvailability()) === 'needs_install';
      if (gone) return;
      // The result of an earlier request stays.
      const [from, to] = missing ? (['idle', 'missing'] as const) : (['missing', 'idle'] as const);
      // Switches between "idle" and "missing" only: once the provider is installed, "missing"
      // becomes "idle", but "granted" stays.
      setStatus((current) => (current.health === from ? { ...current, health: to } : current));
    };
    void look();
    const stop = onForeground(() => void look());
    return () => {
      gone = true;
      stop();
    };
  }, []);

  const { run } = useOneAtATime();
  const askForPage = async () => {
    const { isCurrent } = requests.begin();
    setPhase('asking');
    // Awaiting each answer keeps the system's dialogs from overlapping.
    for (const permission of PAGES[page]) {
      const answer = await request(permission);
      // Checked after every wait, because the page may have been unmounted meanwhile.
      if (!isCurrent()) return;
      setStatus((current) => ({ ...current, [permission]: answer }));
    }
    setPhase('pausing');
    await wait(PAUSE_MS);
    if (!isCurrent()) return;
    // The phase stays "pausing" here, which keeps the button disabled while the parent moves on.
    if (page === PAGES.length - 1) return onComplete();
    setPhase('leaving');
    await wait(LEAVE_MS);
    if (!isCurrent()) return;
    setPage(page + 1);
    setPhase('ready');
  };

  return { page, cards: PAGES[page], status, phase, next: () => run(askForPage) };
}

import { currentPeriod } from '@/lib/auth/signed-in-period';
import { authStore } from '@/lib/auth/state';
import { hasAnyData } from '@/lib/health/day-output';
import { heavySyncPaused } from '@/lib/health/heavy-sync';
import { healthState } from '@/lib/health/state';
import { checkAccess, fetchHealthData } from '@/lib/health/today';
import { createTodayUpload } from '@/lib/health/upload';
import { getAppPhase, onForeground } from '@/lib/platform/app-state';
import { APP_EVENT_DAY_CHANGED, APP_EVENT_HEALTHKIT_READY, emitAppEvent, onAppEvent } from '@/lib/tab-events';

const TICK_MS = 5 * 60_000;
/** The backfill starts with this delay, so that today's data comes first. */
const BACKFILL_AFTER_MS = 8000;

const isProfileComplete = () => {
  const { gender, height, weight, birthday } = authStore.get().profile ?? {};
  return Boolean(gender && height && weight && birthday);
};
/** The profile's id, and whether energy can be calculated with the profile. */
const profileState = () => `${authStore.get().profile?.id} ${isProfileComplete()}`;
const isAuthorized = () => healthState.get().status === 'authorized';
const refresh = () => (isAuthorized() ? fetchHealthData(undefined, true) : null);

/**
 * Regularly reads and uploads today's health data and fills in past days. Without access to a health store it only
 * listens for changes. Returns a function that stops the sync.
 */
export function startHealthSync(): () => void {
  const upload = createTodayUpload();
  const backfill = createBackfillSchedule();

  const dataChanged = () => {
    if (!isAuthorized()) return;
    void upload.run();
    backfill.schedule();
  };
  const tick = () => {
    if (getAppPhase() !== 'active' || heavySyncPaused()) return;
    void refresh();
    void upload.runAgain();
  };

  let timer: ReturnType<typeof setInterval> | undefined;
  const clock = () => {
    clearInterval(timer);
    timer = isAuthorized() ? setInterval(tick, TICK_MS) : undefined;
  };

  let held = healthState.get();
  let profile = profileState();
  const stops = [
    healthState.subscribe((next) => {
      const before = held;
      held = next;
      if (next.status !== before.status) clock();
      if (next.status !== before.status || next.reading !== before.reading) dataChanged();
    }),
    // A new user's data is sent once their profile has loaded, which is the last step of a sign-in.
    authStore.subscribe((auth) => {
      const before = profile;
      profile = profileState();
      if (auth.profile && profile !== before) dataChanged();
    }),
    onForeground(() => {
      void checkAccess();
      void upload.runAgain();
    }),
    onAppEvent(APP_EVENT_DAY_CHANGED, () => {
      console.log('[HealthKitContext] day-changed → refresh');
      backfill.newDay();
      void refresh();
    }),
  ];

  let stopped = false;
  void checkAccess().then(() => {
    if (!stopped && isAuthorized()) emitAppEvent(APP_EVENT_HEALTHKIT_READY);
  });
  return () => {
    stopped = true;
    clearInterval(timer);
    upload.stop();
    stops.forEach((stop) => stop());
  };
}

/** Runs the backfill once a day for each user, as soon as there is health data and a complete profile. */
function createBackfillSchedule() {
  type Period = ReturnType<typeof currentPeriod>;
  let scheduled: Period = null;
  let running: Period = null;

  async function run(period: NonNullable<Period>): Promise<void> {
    if (running === period || !period.isCurrent() || !isAuthorized()) return;
    running = period;
    const { runBackfill } = await import('@/lib/health/backfill');
    await runBackfill(period).catch((error) => console.warn('[HealthKitContext] backfill', error));
    if (running === period) running = null;
  }

  return {
    schedule(): void {
      const period = currentPeriod();
      const { reading } = healthState.get();
      if (!period || scheduled === period || !reading || !hasAnyData(reading.data)) return;
      if (!isProfileComplete()) return;
      scheduled = period;
      setTimeout(() => void run(period), BACKFILL_AFTER_MS);
    },
    newDay(): void {
      scheduled = null;
    },
  };
}

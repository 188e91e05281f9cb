import { authStore } from '@/lib/auth/state';
import { readTodayAhead } from '@/lib/today/today-row';

/** Asks for the day as soon as the user is known, so that its numbers stand when the home tab appears. */
export function readDayAhead(): void {
  const stop = authStore.subscribe(({ user }) => {
    if (!user) return;
    stop();
    readTodayAhead(user.id);
  });
}

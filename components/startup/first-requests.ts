import { startSession } from '@/lib/auth/session';
import { authStore } from '@/lib/auth/state';
import { dayOf } from '@/lib/today/day';

// Registers the renewal of refused access tokens.
import '@/lib/ai-service/session';

startSession();

// Requests the day as soon as the user is known, so that its numbers are there when the home tab appears.
const stop = authStore.subscribe(({ user }) => {
  if (!user) return;
  stop();
  dayOf(user.id).readAhead();
});

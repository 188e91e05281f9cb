import { clearSections } from '@/lib/ai-context/section-cache';
import { clearFoodImageCache } from '@/lib/ai-service/images';
import { clearLocalSiriKey } from '@/lib/app-intents/shortcuts';
import { clearKeyTargetsActivity } from '@/lib/key-targets-activity';
import { kv } from '@/lib/kv';
import { resetLocaleOverride } from '@/lib/settings/locale';
import { clearLocalPrefs } from '@/lib/user-prefs';

/** Modules that clear their own user data. */
const owners = new Set([
  resetLocaleOverride,
  clearKeyTargetsActivity,
  clearLocalSiriKey,
  clearFoodImageCache,
  clearSections,
]);

/** For modules that hold something of the user in memory: `clear` is called when the user leaves. */
export function onUserCachesCleared(clear: () => void): () => void {
  owners.add(clear);
  return () => void owners.delete(clear);
}

/** Clears the user's data from the phone. Never throws; a second call changes nothing. */
export function clearUserCaches(): void {
  // Tells which settings it removes, so they must still be there.
  clearLocalPrefs();
  kv.removeUserKeys();
  for (const clear of owners) {
    try {
      clear();
    } catch {
      // One failing module must not keep the others from clearing.
    }
  }
}

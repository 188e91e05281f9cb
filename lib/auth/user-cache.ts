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

/**
 * Registers a module that holds user data in memory: `clear` is called when the user signs out. Returns the function
 * that unregisters it.
 */
export function onUserCachesCleared(clear: () => void): () => void {
  owners.add(clear);
  return () => void owners.delete(clear);
}

/** Clears the user's data from the phone, even if one of the modules throws. */
export function clearUserCaches(): void {
  // This reports the settings that it removes, so it must run before `removeUserKeys` deletes them.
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

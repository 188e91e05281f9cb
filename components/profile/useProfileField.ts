import { useSyncExternalStore } from 'react';

import { kv } from '@/lib/kv';
import { getProfileField, onProfileField } from '@/lib/profile/fields';
import { onPreference } from '@/lib/profile/preferences';
import type { ProfileRow } from '@/lib/tables/profile-row';
import type { BackedUpPrefKey } from '@/lib/user-prefs';

/**
 * One column of the user's profile, as chosen last; null when it is empty. Only another value renders the view
 * again: each save replaces the whole record.
 */
export function useProfileField<Name extends keyof ProfileRow>(name: Name): ProfileRow[Name] | null {
  const read = () => getProfileField(name);
  return useSyncExternalStore(onProfileField, read, read);
}

/** A setting that is kept on this phone, also after it was changed or restored elsewhere. */
export function usePreference(key: BackedUpPrefKey): string | null {
  const read = () => kv.get(key);
  return useSyncExternalStore(onPreference, read, read);
}

import { useSyncExternalStore } from 'react';

import { kv } from '@/lib/kv';
import { getProfileField, onProfileField } from '@/lib/profile/fields';
import { onPreference } from '@/lib/profile/preferences';
import type { ProfileRow } from '@/lib/tables/profile-row';
import type { BackedUpPrefKey } from '@/lib/user-prefs';

/**
 * One column of the user's profile, as chosen last. Null when it is empty. Each save replaces the whole
 * record, but the view renders again only when this column changes.
 */
export function useProfileField<Name extends keyof ProfileRow>(name: Name): ProfileRow[Name] | null {
  const read = () => getProfileField(name);
  return useSyncExternalStore(onProfileField, read, read);
}

/** A setting that is stored on this phone. The view follows it when it is changed or restored elsewhere. */
export function usePreference(key: BackedUpPrefKey): string | null {
  const read = () => kv.get(key);
  return useSyncExternalStore(onPreference, read, read);
}

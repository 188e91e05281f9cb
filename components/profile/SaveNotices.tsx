import { createContext, type ReactNode, useContext } from 'react';

import { StatusPill, useStatusPill } from '@/components/ui/StatusPill';
import { saveProfileFields } from '@/lib/profile/fields';
import { savePreference } from '@/lib/profile/preferences';
import type { ProfileRow } from '@/lib/tables/profile-row';
import type { BackedUpPrefKey } from '@/lib/user-prefs';

type Flash = ReturnType<typeof useStatusPill>['show'];

const FlashContext = createContext<Flash>(() => {});

/** The page's one notice that something was saved, or was not. */
export function SaveNotices({ children }: { children: ReactNode }) {
  const status = useStatusPill();
  return (
    <FlashContext value={status.show}>
      {children}
      <StatusPill status={status} />
    </FlashContext>
  );
}

/** How the page's cards save: each tells how it went. */
export function useSaves() {
  const flashAutoSave = useContext(FlashContext);
  return {
    flashAutoSave,
    save: async (patch: Partial<ProfileRow>) => {
      const saved = await saveProfileFields(patch);
      flashAutoSave(saved ? 'saved' : 'failed');
      return saved;
    },
    savePreference: (key: BackedUpPrefKey, value: string) =>
      flashAutoSave(savePreference(key, value) ? 'saved' : 'failed'),
  };
}

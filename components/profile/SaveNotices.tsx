import { createContext, type ReactNode, useContext } from 'react';

import { StatusPill, useStatusPill } from '@/components/ui/StatusPill';
import { saveProfileFields } from '@/lib/profile/fields';
import { savePreference } from '@/lib/profile/preferences';
import type { ProfileRow } from '@/lib/tables/profile-row';
import type { BackedUpPrefKey } from '@/lib/user-prefs';

type Flash = ReturnType<typeof useStatusPill>['show'];

const FlashContext = createContext<Flash>(() => {});

/** Holds the page's notice, which says whether a change was saved. */
export function SaveNotices({ children }: { children: ReactNode }) {
  const status = useStatusPill();
  return (
    <FlashContext value={status.show}>
      {children}
      <StatusPill status={status} />
    </FlashContext>
  );
}

/** Functions with which the page's cards save changes. Each shows the result in the page's notice. */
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

import { useEffect, useState } from 'react';

import { onForeground } from '@/lib/platform/app-state';
import { openAppSettings } from '@/lib/platform/links';
import { permissions, type AccessState } from '@/lib/platform/permissions';

/** Requests the camera permission when the screen opens. `access` is null until the system has answered. */
export function useCameraAccess() {
  const [access, setAccess] = useState<AccessState | null>(null);

  useEffect(() => {
    let closed = false;
    const settle = (answer: AccessState) => {
      // Some browsers only know the state after a request, so 'undetermined' is ignored.
      if (!closed && answer !== 'undetermined') setAccess(answer);
    };
    permissions.request('camera').then(settle, () => settle('blocked'));
    // The user may return from the settings, where the camera was allowed.
    const stop = onForeground(() => void permissions.get('camera').then(settle, () => {}));
    return () => {
      closed = true;
      stop();
    };
  }, []);

  return {
    access,
    /** Requests the permission again, and opens the settings page if the system no longer asks the user. */
    async openSettings() {
      const answer = await permissions.request('camera');
      setAccess(answer);
      if (answer === 'blocked') await openAppSettings();
    },
  };
}

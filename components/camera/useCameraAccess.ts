import { useEffect, useState } from 'react';

import { onForeground } from '@/lib/platform/app-state';
import { openAppSettings } from '@/lib/platform/links';
import { permissions, type AccessState } from '@/lib/platform/permissions';

/** Asks for the camera when the screen opens. Null until the system has answered. */
export function useCameraAccess() {
  const [access, setAccess] = useState<AccessState | null>(null);

  useEffect(() => {
    let closed = false;
    const settle = (answer: AccessState) => {
      // Some browsers tell the state only in answer to a request.
      if (!closed && answer !== 'undetermined') setAccess(answer);
    };
    permissions.request('camera').then(settle, () => settle('blocked'));
    // Perhaps from the settings, where it was allowed.
    const stop = onForeground(() => void permissions.get('camera').then(settle, () => {}));
    return () => {
      closed = true;
      stop();
    };
  }, []);

  return {
    access,
    /** The system may still answer itself; after that only its settings page helps. */
    async openSettings() {
      const answer = await permissions.request('camera');
      setAccess(answer);
      if (answer === 'blocked') await openAppSettings();
    },
  };
}

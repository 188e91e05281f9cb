import { useEffect, useState } from 'react';

import { useFocused } from '@/hooks/useFocused';
import { checkHealthConnectAvailability, type HealthConnectAvailability } from '@/lib/health/health-connect';
import type { HealthAccessStatus } from '@/lib/health/health-data';
import { onForeground } from '@/lib/platform/app-state';

/**
 * Whether the health store is available, or null until that is known. It is checked again on each return to
 * the page, because the store can be installed or removed while the app runs.
 */
export function useHealthAvailability(status: HealthAccessStatus): HealthConnectAvailability | null {
  const focused = useFocused();
  const [availability, setAvailability] = useState<HealthConnectAvailability | null>(null);
  useEffect(() => {
    if (!focused) return;
    const look = () => void checkHealthConnectAvailability().then(setAvailability);
    look();
    return onForeground(look);
  }, [focused, status]);
  return availability;
}

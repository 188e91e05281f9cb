import type { Ref } from 'react';
import type { View } from 'react-native';

import { HealthDataCard } from '@/components/health/HealthDataCard';
import { useHealthKitContext } from '@/hooks/useHealthKitContext';
import { healthState } from '@/lib/health/state';
import { useStore } from '@/lib/utils/store';

interface Props {
  /** kg */
  profileWeight: number | null;
  anchorRef: Ref<View>;
}

/** The health card of the home screen. */
export function TodayHealth(props: Props) {
  const { status, data, requestAuthorization } = useHealthKitContext();
  // Without this check, users who have connected their data would briefly be asked to connect at each start.
  const { checked } = useStore(healthState);
  if (!checked) return null;
  return (
    <HealthDataCard status={status} data={data} onConnect={() => void requestAuthorization()} {...props} />
  );
}

import { useEffect } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { useToday } from '@/hooks/useToday';
import { stageRecord } from '@/lib/profile/stage-record';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';
import type { ProfileRow } from '@/lib/tables/profile-row';

const isExpecting = ({ reproductive_mode: mode }: ProfileRow) =>
  mode === 'pregnant' || mode === 'breastfeeding';

// Most people never need it.
const stageTargets = () => import('@/lib/profile/stage-targets');

/** Lets the day's targets follow a pregnancy: when the profile changes, and on the first day of another stage. */
export function StageTargets() {
  const { profile } = useAuthContext();
  const today = useToday();
  useEffect(() => {
    if (!profile || (!isExpecting(profile) && stageRecord.read(profile.id) === null)) return;
    scheduleStartupTask(async () => {
      const { followStage } = await stageTargets();
      await followStage(profile);
    }, 'stage-targets');
  }, [profile, today]);
  return null;
}

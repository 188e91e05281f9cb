/*
 * Mounts the clinic's cards for a signed-in user and loads their code only when they are first
 * drawn. Either the startup task or a message opened from the inbox makes them appear.
 */
import { useEffect, useState } from 'react';

import { lazyView } from '@/components/ui/lazyView';
import { useAuthContext } from '@/hooks/useAuth';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';
import { APP_EVENT_OPEN_CLINIC_MSG, onAppEventWithPayload } from '@/lib/tab-events';

const ClinicMessageCard = lazyView(
  async () => (await import('@/components/clinic/ClinicMessageCard')).ClinicMessageCard,
);
const ClinicClaimCard = lazyView(
  async () => (await import('@/components/clinic/ClinicClaimCard')).ClinicClaimCard,
);

/** Shows the clinic's messages and invitations on top of all tabs. They wait until the start of the app is finished. */
export function ClinicHost() {
  // The key remounts the cards for another user, so nothing of the previous user's state remains.
  const userId = useAuthContext().user?.id;
  return userId && <Cards key={userId} />;
}

function Cards() {
  const [ready, setReady] = useState(false);
  const [opened, setOpened] = useState<{ id: number } | null>(null);

  useEffect(() => {
    scheduleStartupTask(() => setReady(true), 'clinic-msg');
    return onAppEventWithPayload(APP_EVENT_OPEN_CLINIC_MSG, (id) => setOpened({ id }));
  }, []);

  // An opened message does not wait for the startup task, since the user asked for it.
  if (!ready && !opened) return null;
  return (
    <>
      <ClinicClaimCard />
      <ClinicMessageCard opened={opened} />
    </>
  );
}

import { useDeferredValue } from 'react';

import { BasicInfoCard } from '@/components/profile/BasicInfoCard';
import { BodyCard } from '@/components/profile/BodyCard';
import { LastButtons } from '@/components/profile/LastButtons';
import { MemoryCard } from '@/components/profile/MemoryCard';
import { PreferencesCard } from '@/components/profile/PreferencesCard';
import { ProfileHeader } from '@/components/profile/ProfileHeader';
import { RavoCard } from '@/components/profile/RavoCard';
import { SaveNotices } from '@/components/profile/SaveNotices';
import { UnitsCard } from '@/components/profile/UnitsCard';
import { usePreference } from '@/components/profile/useProfileField';
import { VoiceCard } from '@/components/profile/VoiceCard';
import { lazyView } from '@/components/ui/lazyView';
import { Screen } from '@/components/ui/Screen';
import { refreshProfile } from '@/lib/auth/profile-update';

const DeveloperCard = lazyView(
  async () => (await import('@/components/profile/DeveloperCard')).DeveloperCard,
);

/** The profile tab. Each row reads its own value, so that a save renders only a few views. */
export function ProfileScreen() {
  // The cards below the first screenful render a moment later, in pieces that do not block touches.
  const whole = useDeferredValue(true, false);
  return (
    <SaveNotices>
      <Screen tab="profile" header={<ProfileHeader />} refresh={refreshProfile}>
        <BasicInfoCard />
        <BodyCard />
        {whole && (
          <>
            <PreferencesCard />
            <UnitsCard />
            <VoiceCard />
            <RavoCard />
            <MemoryCard />
            <Developer />
            <LastButtons />
          </>
        )}
      </Screen>
    </SaveNotices>
  );
}

function Developer() {
  return usePreference('dev_unlocked') === 'true' && <DeveloperCard />;
}

import { BasicInfoCard } from '@/components/profile/BasicInfoCard';
import { BodyCard } from '@/components/profile/BodyCard';
import { LastButtons } from '@/components/profile/LastButtons';
import { PreferencesCard } from '@/components/profile/PreferencesCard';
import { ProfileHeader } from '@/components/profile/ProfileHeader';
import { SaveNotices } from '@/components/profile/SaveNotices';
import { UnitsCard } from '@/components/profile/UnitsCard';
import { Screen } from '@/components/ui/Screen';
import { refreshProfile } from '@/lib/auth/profile-update';

/** Who I am, and how the app treats me. Each row reads its own value, so that a save renders little. */
export function ProfileScreen() {
  return (
    <SaveNotices>
      <Screen tab="profile" header={<ProfileHeader />} refresh={refreshProfile}>
        <BasicInfoCard />
        <BodyCard />
        <PreferencesCard />
        <UnitsCard />
        <LastButtons />
      </Screen>
    </SaveNotices>
  );
}

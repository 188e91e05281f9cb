/*
 * Draws the top of the profile page from single profile fields and the account's e-mail, with a
 * fallback for each missing piece. The goal pill waits until the profile is there, and its press
 * goes through useSetUp, whose question is rendered as the header's last child.
 */
import { Image, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { NotificationBell } from '@/components/notifications/NotificationBell';
import { HeaderArt, HeaderWave } from '@/components/profile/HeaderArt';
import { useProfileField } from '@/components/profile/useProfileField';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { GoalPill } from '@/components/ui/GoalPill';
import { useSetUp } from '@/components/ui/useSetUp';
import { BRAND, Colors, fade, Space } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';

/** The user's picture, name and goal. */
export function ProfileHeader() {
  const t = useTexts();
  const { top } = useSafeAreaInsets();
  const email = useAuthContext().user?.email;
  // Uses || and not ??, so an empty name also falls through. With no name, an e-mail that begins
  // with "sam@" gives "sam", and without an e-mail the default text is used.
  const name = useProfileField('full_name') || email?.split('@')[0] || t.defaultUser;
  const picture = useProfileField('avatar_url');
  const goal = useProfileField('health_goal');
  // The id tells a profile that has not arrived from one without a goal. Without this test the
  // pill would first appear as if no goal were set, and a press would open the set-up.
  const loaded = useProfileField('id') !== null;
  // With a goal the pill calls ask, without one it calls open. Keep setUp.question in the tree
  // below, since it is the part of this hook that is rendered.
  const setUp = useSetUp();
  return (
    <BrandGradient diagonal colors={BRAND} style={[styles.header, { paddingTop: top + Space.l }]}>
      <HeaderArt />
      <View style={[styles.corner, { top: top + Space.m }]}>
        <TextLimit>{loaded && <GoalPill goal={goal} onPress={goal ? setUp.ask : setUp.open} />}</TextLimit>
        <NotificationBell />
      </View>
      {picture ? (
        <Image aria-hidden source={{ uri: picture }} style={styles.picture} />
      ) : (
        <View style={styles.besideCorner} />
      )}
      <AppText
        role="heading"
        aria-level={1}
        tone="onAccent"
        size="headline"
        numberOfLines={2}
        style={styles.name}
      >
        {name}
      </AppText>
      {email ? (
        <AppText tone="onAccent" size="small" numberOfLines={1}>
          {email}
        </AppText>
      ) : null}
      <HeaderWave />
      {setUp.question}
    </BrandGradient>
  );
}

/**
 * The corner is positioned absolutely and takes no room in the column, so its top offset repeats
 * the safe area inset that the header adds as padding. The picture's radius is half its side, 40
 * of 80, which makes it a circle.
 */
const styles = StyleSheet.create({
  header: { alignItems: 'center', paddingHorizontal: 64, paddingBottom: 44, overflow: 'hidden' },
  corner: { position: 'absolute', right: Space.l, alignItems: 'flex-end', gap: Space.s, zIndex: 1 },
  picture: {
    width: 80,
    height: 80,
    borderRadius: 40,
    borderWidth: 3,
    borderColor: fade(Colors.light.onAccent, 0.5),
    marginBottom: Space.s,
  },
  // Without a picture, this keeps the name below the goal in the corner.
  besideCorner: { height: 56 },
  name: { textAlign: 'center' },
});

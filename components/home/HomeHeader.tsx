/*
 * Lays out the coloured top of the home page in two lines: picture, greeting and goal, then slogan
 * and clinic badge with the bell. It keeps no state; everything comes from the props, the texts
 * and the safe area. Each missing part of the profile has a substitute, so the header can be drawn
 * before a profile exists.
 */
import type { Ref } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { TenantBadge } from '@/components/clinic/TenantBadge';
import { ChickAvatar } from '@/components/home/ChickAvatar';
import { NotificationBell } from '@/components/notifications/NotificationBell';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { GoalPill } from '@/components/ui/GoalPill';
import { BRAND, Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import type { GoalMode, ProfileRow } from '@/lib/tables/profile-row';

interface Props {
  /**
   * While this is null, the chick, the fallback name and the default slogan appear, and the goal
   * pill is left out.
   */
  profile: ProfileRow | null;
  /** The goal that today's targets are based on */
  goal: GoalMode | null;
  /** Used if the user has not given a name. */
  email?: string;
  onGoal: () => void;
  /**
   * Attached to the goal pill, so it has no view as long as there is no profile.
   */
  goalRef: Ref<View>;
}

/** Greets the user, and shows their goal, their clinic and the notification bell. */
export function HomeHeader({ profile, goal, email, onGoal, goalRef }: Props) {
  const t = useTexts();
  const { top } = useSafeAreaInsets();
  // `||` rather than `??`, so that an empty name also falls through to the part of the email
  // before the @, and then to the default.
  const name = profile?.full_name || email?.split('@')[0] || t.defaultUser;
  // Destructuring takes a whole code point, so an emoji at the start is not cut in half.
  const [initial] = name.toUpperCase();
  // The top inset is added as padding, not margin, so the gradient also fills the area behind the
  // status bar.
  return (
    <BrandGradient diagonal colors={BRAND} style={[styles.header, { paddingTop: top + Space.l }]}>
      <View style={styles.line}>
        {profile?.avatar_url ? (
          <Image aria-hidden source={{ uri: profile.avatar_url }} style={styles.picture} />
        ) : (
          <ChickAvatar letter={initial} />
        )}
        <View style={styles.greeting}>
          <AppText tone="onAccent" size="small">
            {t.greeting.trim()}
          </AppText>
          <AppText role="heading" aria-level={1} tone="onAccent" size="title" numberOfLines={2}>
            {name}
          </AppText>
        </View>
        {profile && <GoalPill goal={goal} onPress={onGoal} anchorRef={goalRef} />}
      </View>
      <View style={styles.line}>
        <AppText tone="onAccent" size="small" numberOfLines={2} italic style={styles.slogan}>
          {profile?.slogan || t.defaultSlogan}
        </AppText>
        <TenantBadge tenantId={profile?.tenant_id} variant="headerLogo" accessory={<NotificationBell />} />
      </View>
    </BrandGradient>
  );
}

/**
 * The greeting and the slogan take the free width of their lines, which pushes the pill and the
 * badge to the right edge.
 */
const styles = StyleSheet.create({
  // The sheet with the cards covers the bottom of the header by the radius of its corners.
  header: { paddingHorizontal: 20, paddingBottom: Space.m + Radius.sheet, gap: Space.s },
  line: { flexDirection: 'row', alignItems: 'center', gap: Space.m },
  picture: { width: 52, height: 52, borderRadius: 26 },
  greeting: { flex: 1 },
  slogan: { flex: 1, opacity: 0.9 },
});

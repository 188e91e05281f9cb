/*
 * Chooses what the card for today's targets shows: nothing without a profile, an invitation if the
 * profile has no health goal, and the targets otherwise. The targets and the focus ring are
 * imported on demand from one shared module. An app event brings up the ring, whichever content
 * the card has.
 */
import { type Ref, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { KeyTargetsProps } from '@/components/nutrients/KeyTargets';
import { LoadingTargets } from '@/components/nutrients/LoadingTargets';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Card, CardHeader } from '@/components/ui/Card';
import { Icon } from '@/components/ui/Icon';
import { lazyView } from '@/components/ui/lazyView';
import { fade, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import type { ActiveGoal } from '@/lib/records/goal';
import { APP_EVENT_FOCUS_KEY_TARGETS, onAppEvent } from '@/lib/tab-events';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import type { ProfileRow } from '@/lib/tables/profile-row';

/**
 * A function, so that the import starts only when one of the views asks for it. Both get the same
 * module, which is evaluated once.
 */
const later = () => import('@/components/nutrients/later');
const KeyTargets = lazyView<KeyTargetsProps>(async () => (await later()).KeyTargets, Loading);
const FocusRing = lazyView(async () => (await later()).FocusRing);

interface Props {
  /**
   * Not read here: it goes on to KeyTargets in the rest object, together with activeGoal,
   * nutrition and onRetry.
   */
  userId: string | null;
  profile: ProfileRow | null;
  /** Null without a goal, undefined while it loads. */
  activeGoal: ActiveGoal | null | undefined;
  /** Today's row; null while it loads. */
  nutrition: DailyInputRow | null;
  /** Reloads the day. Only given if it could not be loaded. */
  onRetry?: () => void;
  onSetGoal: () => void;
  anchorRef: Ref<View>;
}

/** The few nutrients that matter to this user today: what to keep low, and what to get enough of. */
export function TodayTargetsCard({ profile, onSetGoal, anchorRef, ...day }: Props) {
  // Counts the requests instead of keeping a flag, because the number is also the key of the ring:
  // a second event changes it from 1 to 2, and React mounts a new ring. At 0 there is none.
  const [asked, setAsked] = useState(0);
  // Subscribes once, so only the updater form sees the latest count. As a hook it must stay above
  // the return for a missing profile; an event that comes before the profile is still counted, and
  // the ring shows when the card appears.
  useEffect(() => onAppEvent(APP_EVENT_FOCUS_KEY_TARGETS, () => setAsked((times) => times + 1)), []);
  if (!profile) return null;
  return (
    <Card ref={anchorRef}>
      {profile.health_goal ? <KeyTargets profile={profile} {...day} /> : <NoGoal onSetGoal={onSetGoal} />}
      {asked > 0 && <FocusRing key={asked} />}
    </Card>
  );
}

function Loading() {
  const t = useTexts();
  return (
    <>
      <CardHeader title={t.todayTargetsTitle} />
      <LoadingTargets />
    </>
  );
}

function NoGoal({ onSetGoal }: { onSetGoal: () => void }) {
  const t = useTexts();
  const { tint } = useColors();
  return (
    <>
      <View style={styles.invitation}>
        <View style={[styles.tile, { backgroundColor: fade(tint, 0.08) }]}>
          <Icon name="flag" size={16} color={tint} />
        </View>
        <View style={styles.words}>
          <AppText role="heading" aria-level={2} size="label">
            {t.todayTargetsTitle}
          </AppText>
          <AppText size="small" tone="muted">
            {t.todayTargetsNoGoal}
          </AppText>
        </View>
      </View>
      <Button label={t.todayTargetsSetGoal} onPress={onSetGoal} />
    </>
  );
}

const styles = StyleSheet.create({
  invitation: { flexDirection: 'row', alignItems: 'center', gap: Space.m },
  tile: { width: 40, height: 40, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1 },
});

import { StyleSheet, View } from 'react-native';

import { CardHeader } from '@/components/ui/Card';
import { LoadState } from '@/components/ui/LoadState';
import { fade, Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { useToday } from '@/hooks/useToday';
import { parseLocalDate } from '@/lib/dates/local-date';
import { mayEatLess } from '@/lib/nutrition/eating-less';
import type { ProfileRow } from '@/lib/tables/profile-row';

interface Props {
  /** Null while it loads. The profile decides which parts follow the numbers, and so how high the card is. */
  profile: ProfileRow | null;
  /** Reloads the day. Only given if it could not be loaded. */
  onRetry?: () => void;
}

/** Keeps the place of the numbers, so that the cards below do not jump. */
export function LoadingBalance({ profile, onRetry }: Props) {
  const t = useTexts();
  const { placeholder } = useColors();
  const today = parseLocalDate(useToday());
  // People who must not eat less get neither a judgement nor a goal, so their card is lower.
  const gentle = !!today && !mayEatLess(profile, today);
  const hasGoal = profile?.health_goal === 'flexible_loss';
  if (onRetry)
    return (
      <>
        <CardHeader title={t.calorieDeficitLabel} />
        <LoadState state="failed" onRetry={onRetry} style={styles.failed} />
      </>
    );
  const block = { backgroundColor: fade(placeholder, 0.15), borderRadius: Radius.row };
  return (
    <View testID="loading" style={[styles.card, hasGoal && styles.withGoal, gentle && styles.gentle]}>
      <View style={styles.row}>
        {[0, 1, 2].map((column) => (
          <View key={column} style={[styles.column, block]} />
        ))}
      </View>
      <View style={[styles.status, block]} />
      <View style={[styles.value, block]} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { height: 325, gap: Space.xl },
  withGoal: { height: 455 },
  gentle: { height: 274 },
  failed: { padding: 0 },
  row: { flexDirection: 'row', gap: 22, paddingVertical: Space.s },
  column: { flex: 1, height: 70 },
  status: { alignSelf: 'center', width: 200, height: 20 },
  value: { alignSelf: 'center', width: 140, height: 48, marginTop: 72 },
});

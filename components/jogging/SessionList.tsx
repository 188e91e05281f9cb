/*
 * Shows a card with one row per jogging session, made of its portion and its local time. The rows
 * keep the order in which the records are passed in, since nothing is sorted or filtered here.
 * When loading has failed, a line with a retry follows the rows, and rows that are already known
 * stay visible above it.
 */
import { StyleSheet, View } from 'react-native';

import { texts } from '@/components/jogging/texts';
import { AppText } from '@/components/ui/AppText';
import { LoadFailedLine } from '@/components/ui/LoadState';
import { Radius, Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { getLocalTimeString } from '@/lib/dates/local-date';
import { formatPortion, type JoggingRow } from '@/lib/jogging/records';

interface Props {
  /**
   * Each `id` becomes a React key, so it must be unique within the list.
   */
  records: readonly JoggingRow[];
  /** Whether the sessions could not be loaded or refreshed. */
  unread: boolean;
  onRetry: () => void;
}

/** Lists today's sessions. Renders nothing before the first one. */
export function SessionList({ records, unread, onRetry }: Props) {
  const t = useTexts(texts);
  const zh = useLanguage() === 'zh';
  // After a failed load the card appears even without rows, because it holds the retry line.
  if (records.length === 0 && !unread) return null;
  return (
    <View style={styles.card}>
      <AppText role="heading" aria-level={2} size="label">
        {t.records}
      </AppText>
      {records.map(({ id, created_at, food_portion }, index) => (
        <View key={id} style={[styles.row, index > 0 && styles.line]}>
          <AppText size="body" style={styles.name}>
            ✅ {t.title} · {formatPortion(food_portion ?? '', zh)}
          </AppText>
          <AppText size="small" tone="muted">
            {getLocalTimeString(new Date(created_at))}
          </AppText>
        </View>
      ))}
      {unread && <LoadFailedLine onRetry={onRetry} />}
    </View>
  );
}

/**
 * `line` is a top border for the rows after the first, so three rows get two dividers. `name`
 * takes the free width and so pushes the time to the right edge.
 */
const styles = StyleSheet.create({
  card: {
    padding: Space.l,
    paddingBottom: Space.s,
    borderRadius: Radius.card,
    backgroundColor: 'rgba(255,255,255,0.85)',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: Space.s, paddingVertical: 10 },
  line: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: '#d1d5db' },
  name: { flex: 1 },
});

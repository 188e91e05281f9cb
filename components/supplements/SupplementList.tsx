import { useDeferredValue, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { SupplementRow } from '@/components/supplements/SupplementRow';
import { texts } from '@/components/supplements/texts';
import { AppText } from '@/components/ui/AppText';
import { Card, CardHeader } from '@/components/ui/Card';
import { Icon } from '@/components/ui/Icon';
import { LoadState } from '@/components/ui/LoadState';
import { Radius, Space } from '@/constants/theme';
import type { useSupplements } from '@/hooks/useSupplements';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { NetToast } from '@/lib/net-toast';
import type { SupplementPlan } from '@/lib/supplements/table';
import type { Done } from '@/lib/utils/result';

/** Enough rows to fill a screen. The others render a moment later, so that they do not block touches. */
const FIRST_ROWS = 6;

interface Props {
  list: ReturnType<typeof useSupplements>;
  /** Scans the label of this supplement, or with null that of a new one. */
  onScan: (id: string | null) => void;
  /** Id of the supplement whose label is being scanned again. */
  rescanned: string | null;
}

/** The list of the user's supplements, with today's doses. */
export function SupplementList({ list, onScan, rescanned }: Props) {
  const t = useTexts(texts);
  const { tint } = useColors();
  const [expanded, setExpanded] = useState<string | null>(null);
  const { supplements, loaded, loading, loadSupplements } = list;
  const { toggleTakenToday, updateSupplement, removeSupplement } = list;
  const shown = Math.max(FIRST_ROWS, useDeferredValue(supplements.length, 0));

  // All rows get the same functions, so that a check-in renders only its own row.
  const toggle = (id: string) => setExpanded((open) => (open === id ? null : id));
  /**
   * Shows a message when a change is refused, because the list just keeps the stored values. For a failed check-in,
   * the request itself shows one.
   */
  const save = async (change: Promise<Done>) => {
    if (!(await change).success) NetToast.error(t.saveFailed);
  };
  const update = (id: string, plan: Partial<SupplementPlan>) => save(updateSupplement(id, plan));
  const remove = (id: string, withDoses: boolean) => save(removeSupplement(id, withDoses));

  return (
    <Card flush>
      <CardHeader title={t.mySupplements} style={styles.header} />
      {supplements.slice(0, shown).map((supplement) => (
        <SupplementRow
          key={supplement.id}
          supplement={supplement}
          expanded={expanded === supplement.id}
          onToggle={toggle}
          onCheck={toggleTakenToday}
          onChange={update}
          onRemove={remove}
          onRescan={onScan}
          rescanned={rescanned}
        />
      ))}
      {supplements.length === 0 && (
        <LoadState
          state={loaded ? 'empty' : loading ? 'loading' : 'failed'}
          icon="medkit"
          text={t.emptyTitle}
          hint={t.emptySubtitle}
          onRetry={() => void loadSupplements()}
        />
      )}
      <Pressable
        role="button"
        onPress={() => onScan(null)}
        style={({ pressed }) => [styles.add, { borderColor: tint }, pressed && styles.pressed]}
      >
        <Icon name="camera" size={16} color={tint} />
        <AppText size="label" tone="accent" style={styles.addLabel}>
          {t.add}
        </AppText>
      </Pressable>
    </Card>
  );
}

const styles = StyleSheet.create({
  header: { padding: Space.l },
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Space.s,
    minHeight: 48,
    margin: Space.l,
    padding: Space.s,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderRadius: Radius.control,
  },
  addLabel: { flexShrink: 1 },
  pressed: { opacity: 0.6 },
});

import { useState } from 'react';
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
import type { Done } from '@/lib/utils/result';

interface Props {
  list: ReturnType<typeof useSupplements>;
  /** Scans the label of this supplement, or with null that of a new one. */
  onScan: (id: string | null) => void;
  /** Whose label is being scanned anew */
  rescanned: string | null;
}

/** All that the user takes, with today's doses. */
export function SupplementList({ list, onScan, rescanned }: Props) {
  const t = useTexts(texts);
  const { tint } = useColors();
  const [expanded, setExpanded] = useState<string | null>(null);
  const { supplements, loaded, loading, loadSupplements } = list;

  /** The list shows what is stored, so that a refused change needs a word. A check-in has its own. */
  const save = async (change: Promise<Done>) => {
    if (!(await change).success) NetToast.error(t.saveFailed);
  };

  return (
    <Card flush>
      <CardHeader title={t.mySupplements} style={styles.header} />
      {supplements.map((supplement) => {
        const { id } = supplement;
        return (
          <SupplementRow
            key={id}
            supplement={supplement}
            expanded={expanded === id}
            onToggle={() => setExpanded(expanded === id ? null : id)}
            onCheck={(slot) => void list.toggleTakenToday(id, slot)}
            onChange={(plan) => save(list.updateSupplement(id, plan))}
            onRemove={() => save(list.removeSupplement(id))}
            onRescan={() => onScan(id)}
            rescanned={rescanned}
          />
        );
      })}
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

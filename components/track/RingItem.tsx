import { StyleSheet } from 'react-native';

import { ringValueText } from '@/components/track/ring-value';
import { AppText } from '@/components/ui/AppText';
import { Card } from '@/components/ui/Card';
import { Figure } from '@/components/ui/Figure';
import { FitText } from '@/components/ui/FitText';
import { ProgressRing } from '@/components/ui/ProgressRing';
import type { ReactNode } from 'react';

interface Props {
  label: string;
  /** Null when the value is not known. */
  value: number | null;
  /** The share that was reached. 1 fills the ring. */
  progress: number;
  color: string;
  /** Shown below the label. */
  detail?: string;
  /** Uses a smaller ring, for a row of four. */
  compact?: boolean;
}

/** A value inside a ring that shows its progress. */
export function RingItem({ label, value, progress, color, detail = '', compact = true }: Props) {
  const amount = value === null ? '—' : ringValueText(value);
  return (
    <Figure label={`${label}: ${amount} ${detail}`.trim()} style={styles.item}>
      <ProgressRing size={compact ? 70 : 80} stroke={compact ? 6 : 7} progress={progress} color={color}>
        <FitText weight="bold" style={[styles.value, !compact && styles.large]}>
          {amount}
        </FitText>
      </ProgressRing>
      <FitText size="caption" minimumFontScale={0.8} style={styles.label}>
        {label}
      </FitText>
      {detail !== '' && (
        <AppText tone="muted" numberOfLines={1} style={styles.detail}>
          {detail}
        </AppText>
      )}
    </Figure>
  );
}

export const RingRow = ({ children }: { children: ReactNode }) => <Card style={styles.row}>{children}</Card>;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-around', gap: 0, paddingHorizontal: 4 },
  item: { alignItems: 'center', maxWidth: 88 },
  value: { fontSize: 14, lineHeight: 20, textAlign: 'center', fontVariant: ['tabular-nums'] },
  large: { fontSize: 15 },
  label: { marginTop: 6, textAlign: 'center' },
  detail: { fontSize: 11, lineHeight: 15 },
});

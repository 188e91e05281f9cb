/*
 * Renders one line of a panel: an optional dot, a label, and a value with an optional smaller
 * detail below it.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Space } from '@/constants/theme';

interface Props {
  label: string;
  value: string;
  /** Colour of a dot before the label */
  color?: string;
  detail?: string | null;
}

/**
 * Dot and detail are left out entirely when they are missing, so they take no space or gap. The
 * label is limited to one line and fills the width that the values leave, which keeps the values
 * at the right edge.
 */
export function PanelRow({ label, value, color, detail }: Props) {
  return (
    <View style={styles.row}>
      {color && <View style={[styles.dot, { backgroundColor: color }]} />}
      <AppText size="small" numberOfLines={1} style={styles.label}>
        {label}
      </AppText>
      <View style={styles.values}>
        <AppText size="small" weight="semiBold">
          {value}
        </AppText>
        {detail && (
          <AppText size="caption" tone="muted">
            {detail}
          </AppText>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: Space.s },
  dot: { width: 8, height: 8, borderRadius: 4, marginTop: 5.5 },
  label: { flex: 1 },
  values: { alignItems: 'flex-end' },
});

import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ChoiceChip } from '@/components/onboarding/steps/ChoiceChip';

interface Props<Key extends string | number> {
  /** The question, read by screen readers */
  title: string;
  options: readonly { key: Key; label: string; icon?: (color: string) => ReactNode }[];
  value: Key;
  onChange: (key: Key) => void;
  /** Whether the labels are smaller, for longer words */
  small?: boolean;
}

/** Short answers side by side, of which one is chosen. */
export function ChoiceRow<Key extends string | number>(props: Props<Key>) {
  const { title, options, value, onChange, small } = props;
  return (
    <View role="radiogroup" aria-label={title} style={styles.row}>
      {options.map(({ key, ...option }) => (
        <ChoiceChip
          key={key}
          {...option}
          small={small}
          wide
          role="radio"
          look="green"
          chosen={key === value}
          onPress={() => onChange(key)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 8 } });

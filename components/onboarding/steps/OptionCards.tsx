import type { ReactNode } from 'react';
import { View } from 'react-native';

import { OptionCard } from '@/components/onboarding/kit';
import { haptic } from '@/lib/platform/haptics';

/** An answer and the function that changes it. */
export interface Choice<Key extends string> {
  value: Key | null;
  onChange: (key: Key) => void;
}

export interface OptionCardsProps<Key extends string> extends Choice<Key> {
  /** The question, read by screen readers */
  title: string;
  options: readonly { key: Key; label: string; sublabel?: string; icon?: ReactNode }[];
}

/** Answers as cards, one below the other. One of them can be chosen. */
export function OptionCards<Key extends string>(props: OptionCardsProps<Key>) {
  const { title, options, value, onChange } = props;
  return (
    <View role="radiogroup" aria-label={title}>
      {options.map(({ key, ...option }) => (
        <OptionCard
          key={key}
          {...option}
          selected={key === value}
          onPress={() => {
            haptic('selection');
            onChange(key);
          }}
        />
      ))}
    </View>
  );
}

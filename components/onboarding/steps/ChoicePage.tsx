import type { ReactNode } from 'react';
import { View } from 'react-native';

import { OptionCard, QuizLayout } from '@/components/onboarding/kit';
import { ScrollBelowTitle } from '@/components/onboarding/steps/page';
import { haptic } from '@/lib/platform/haptics';

interface Props<Key extends string> {
  title: string;
  subtitle: string;
  isDark: boolean;
  options: readonly { key: Key; label: string; sublabel: string; icon?: ReactNode }[];
  value: Key;
  onChange: (key: Key) => void;
}

/** One question with its answers as cards. */
export function ChoicePage<Key extends string>(props: Props<Key>) {
  const { title, subtitle, isDark, options, value, onChange } = props;
  return (
    <QuizLayout title={title} subtitle={subtitle}>
      <ScrollBelowTitle>
        <View role="radiogroup" aria-label={title}>
          {options.map(({ key, ...option }) => (
            <OptionCard
              key={key}
              {...option}
              isDark={isDark}
              selected={key === value}
              onPress={() => {
                haptic('selection');
                onChange(key);
              }}
            />
          ))}
        </View>
      </ScrollBelowTitle>
    </QuizLayout>
  );
}

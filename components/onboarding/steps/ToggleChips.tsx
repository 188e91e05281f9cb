import { StyleSheet, View } from 'react-native';

import { ChoiceChip } from '@/components/onboarding/steps/ChoiceChip';
import { type StepProps, toggled } from '@/components/onboarding/steps/page';

interface Props extends StepProps {
  options: readonly { key: string; zh: string; en: string }[];
  look: 'blue' | 'green';
  /** Of the chosen ones, in the order in which they were chosen. */
  keys: string[];
  setKeys: (keys: string[]) => void;
}

/** Chips of which any number can be chosen. */
export const ToggleChips = ({ zh, isDark, options, look, keys, setKeys }: Props) => (
  <View style={styles.chips}>
    {options.map(({ key, ...label }) => (
      <ChoiceChip
        key={key}
        {...{ isDark, look }}
        role="checkbox"
        label={zh ? label.zh : label.en}
        chosen={keys.includes(key)}
        onPress={() => setKeys(toggled(keys, key))}
      />
    ))}
  </View>
);

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } });

import { StyleSheet, View } from 'react-native';

import { ChoiceChip } from '@/components/onboarding/steps/ChoiceChip';
import { toggled } from '@/components/onboarding/steps/page';
import { useLanguage } from '@/hooks/useTexts';

interface Props {
  options: readonly { key: string; zh: string; en: string }[];
  look: 'blue' | 'green';
  /** Keys of the chosen chips, in the order in which they were chosen */
  keys: string[];
  setKeys: (keys: string[]) => void;
}

/** Chips of which any number can be chosen. */
export function ToggleChips({ options, look, keys, setKeys }: Props) {
  const language = useLanguage();
  return (
    <View style={styles.chips}>
      {options.map(({ key, ...label }) => (
        <ChoiceChip
          key={key}
          role="checkbox"
          look={look}
          label={label[language]}
          chosen={keys.includes(key)}
          onPress={() => setKeys(toggled(keys, key))}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } });

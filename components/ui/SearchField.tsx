/*
 * Wraps a text field as a controlled search box: the text lives in the parent, and both typing and
 * the clear button change it through the same `onChangeText`. The button is rendered only while
 * there is text.
 */
import { useRef } from 'react';
import type { StyleProp, TextInput, ViewStyle } from 'react-native';

import { IconButton } from '@/components/ui/IconButton';
import { TextField } from '@/components/ui/TextField';
import { texts } from '@/components/ui/texts';
import { useTexts } from '@/hooks/useTexts';

interface Props {
  value: string;
  onChangeText: (text: string) => void;
  placeholder: string;
  autoFocus?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Filters the list below it while the user types. */
export function SearchField({ value, onChangeText, ...props }: Props) {
  const t = useTexts(texts);
  const field = useRef<TextInput>(null);
  // The button disappears once the parent passes back the empty text, so the focus goes to the
  // field and typing can continue.
  const clear = () => {
    onChangeText('');
    field.current?.focus();
  };
  return (
    <TextField
      {...props}
      ref={field}
      compact
      icon="search"
      role="searchbox"
      returnKeyType="search"
      autoCapitalize="none"
      autoCorrect={false}
      value={value}
      onChangeText={onChangeText}
      after={value !== '' && <IconButton icon="times-circle" label={t.clear} onPress={clear} />}
    />
  );
}

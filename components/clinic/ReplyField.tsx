/*
 * Renders a controlled multiline field for a reply, with a microphone button when dictation is
 * available. The field holds no text of its own: typing goes out through `onChange`, and the new
 * text comes back in `text`. The dictation is also created by the parent with its own text
 * callback, so spoken words never pass through this component.
 */
import { StyleSheet } from 'react-native';

import { texts } from '@/components/clinic/texts';
import type { useDictation } from '@/components/clinic/useDictation';
import { IconButton } from '@/components/ui/IconButton';
import { TextField } from '@/components/ui/TextField';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props {
  text: string;
  onChange: (text: string) => void;
  dictation: ReturnType<typeof useDictation>;
}

/** The text field for a reply, which can be typed or dictated. */
export function ReplyField({ text, onChange, dictation }: Props) {
  const t = useTexts(texts);
  const colors = useColors();
  // `available` starts as false until the recogniser has answered, so the button can appear after
  // the field. `toggle` already is the action that fits the current state.
  const { available, listening, toggle } = dictation;
  return (
    <TextField
      multiline
      autoFocus
      aria-label={t.clinicMsgReply}
      placeholder={listening ? t.clinicMsgListening : t.clinicMsgReplyPh}
      value={text}
      onChangeText={onChange}
      inputStyle={styles.input}
      after={
        available && (
          <IconButton
            icon={listening ? 'stop-circle' : 'microphone'}
            size={20}
            color={listening ? colors.error : colors.tint}
            label={listening ? t.stopListening : t.speak}
            onPress={toggle}
            style={styles.microphone}
          />
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  input: { minHeight: 50, maxHeight: 110 },
  microphone: { width: 28, height: 44 },
});

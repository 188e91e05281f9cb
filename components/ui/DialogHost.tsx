import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Backdrop, Overlay } from '@/components/ui/Overlay';
import { TextField } from '@/components/ui/TextField';
import { AppFonts } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';
import { dialogs, type DialogButton, type DialogRequest } from '@/lib/platform/dialog';
import { onKeyboardHeight } from '@/lib/platform/keyboard';
import { useStore } from '@/lib/utils/store';

/** Draws the questions that `lib/platform/dialog` asks. Mounted once, by the root layout. */
export function DialogHost() {
  const [request] = useStore(dialogs);
  // A new layer for each question: the newest layer lies on top, whatever is open by now.
  return request ? <Dialog key={request.id} request={request} /> : null;
}

function Dialog({ request: { title, message, buttons, input, answer } }: { request: DialogRequest }) {
  const colors = useColors();
  const [text, setText] = useState(input?.initial ?? '');
  const [keyboard, setKeyboard] = useState(0);
  useEffect(() => onKeyboardHeight(setKeyboard), []);
  // Two short answers share a row, as do none; a list of choices stands one under the other.
  const stacked = buttons.length > 2 || buttons.some((button) => button.text.length > 14);
  const main = buttons.findLastIndex((button) => button.style !== 'cancel');
  const oneWay = buttons.filter((button) => button.style !== 'cancel').length === 1;

  return (
    <Overlay visible onClose={() => answer(null, text)} label={title} fade>
      <Backdrop color="rgba(0,0,0,0.45)" />
      <View style={[styles.center, { marginBottom: keyboard }]}>
        <View style={[styles.card, { backgroundColor: colors.card }]}>
          <ScrollView style={styles.shrink} contentContainerStyle={styles.content}>
            <AppText role="heading" style={[styles.title, { color: colors.text }]}>
              {title}
            </AppText>
            {message ? <AppText style={[styles.message, { color: colors.text }]}>{message}</AppText> : null}
            {input && (
              <TextField
                autoFocus
                selectTextOnFocus
                aria-label={title}
                placeholder={input.placeholder}
                secureTextEntry={input.secure}
                maxLength={input.maxLength}
                value={text}
                onChangeText={setText}
                onSubmitEditing={() => answer(main < 0 ? null : main, text)}
                returnKeyType="done"
                style={styles.input}
              />
            )}
          </ScrollView>
          <View style={stacked ? styles.column : styles.row}>
            {buttons.map((button, index) => (
              <Button
                key={index}
                kind={kindOf(button, oneWay && index === main)}
                label={button.text}
                onPress={() => answer(index, text)}
                style={stacked ? undefined : styles.half}
              />
            ))}
          </View>
        </View>
      </View>
    </Overlay>
  );
}

function kindOf(button: DialogButton, main: boolean) {
  if (button.style === 'destructive') return 'danger';
  return main ? 'filled' : 'outline';
}

const styles = StyleSheet.create({
  center: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, pointerEvents: 'box-none' },
  card: { width: '100%', maxWidth: 340, maxHeight: '86%', borderRadius: 18, padding: 20, gap: 18 },
  shrink: { flexGrow: 0, flexShrink: 1 },
  content: { gap: 10 },
  title: { fontSize: 17, fontFamily: AppFonts.bold },
  message: { fontSize: 15, lineHeight: 22 },
  input: { marginTop: 4 },
  row: { flexDirection: 'row', gap: 10 },
  column: { gap: 10 },
  half: { flex: 1 },
});

import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { DialogCard, type DialogAction } from '@/components/ui/DialogCard';
import { TextField } from '@/components/ui/TextField';
import { useTexts } from '@/hooks/useTexts';
import { type DialogButton, dialogs, type DialogRequest } from '@/lib/platform/dialog';
import { useStore } from '@/lib/utils/store';

/** Shows the dialogs requested through `lib/platform/dialog`, one at a time. Mounted once, by the root layout. */
export function DialogHost() {
  const request = useStore(dialogs).at(0);
  // The key opens a new layer for each request, so that the dialog lies above everything that is open by now.
  return request && <Dialog key={request.id} request={request} />;
}

function Dialog({ request }: { request: DialogRequest }) {
  const t = useTexts();
  const { title, message, input, answer } = request;
  const buttons: DialogButton[] = request.buttons.length > 0 ? request.buttons : [{ text: t.confirm }];
  const [text, setText] = useState(input?.initial ?? '');
  const main = buttons.findLastIndex((button) => button.style !== 'cancel');
  // If "cancel" has only one alternative, that one is shown as the suggested step. Several alternatives look the same.
  const oneWay = buttons.findIndex((button) => button.style !== 'cancel') === main;

  const actions = buttons.map((button, index): DialogAction => {
    const kinds = { destructive: 'danger', cancel: 'cancel', default: oneWay ? 'main' : undefined } as const;
    return { label: button.text, kind: kinds[button.style ?? 'default'], onPress: () => answer(index, text) };
  });

  const field = input && (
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
    />
  );

  return (
    <DialogCard visible asks onClose={() => answer(null, text)} title={title} actions={actions} field={field}>
      {message && (
        <AppText size="body" style={styles.message}>
          {message}
        </AppText>
      )}
    </DialogCard>
  );
}

const styles = StyleSheet.create({ message: { alignSelf: 'stretch', textAlign: 'center' } });

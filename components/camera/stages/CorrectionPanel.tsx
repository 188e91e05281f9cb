/*
 * Lets the user replace the recognised name by typing, or switch to speech or the keyboard for a
 * description. The typed text lives in a local draft and leaves the panel through one submit
 * function, which both the button and the keyboard's done key call. The two other ways bypass the
 * draft and just call their callbacks.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { CameraColors } from '@/components/camera/look';
import { texts } from '@/components/camera/stages/texts';
import { WordsButton } from '@/components/camera/WordsButton';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { TextField } from '@/components/ui/TextField';
import { fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { dismissKeyboard } from '@/lib/platform/keyboard';

interface Props {
  name: string;
  /** Shows "first name → final name" when the AI changed the name during the analysis. May be empty. */
  correctionText: string;
  /**
   * Receives the trimmed name, which is never empty. It may equal the current name, since an
   * unchanged draft can be sent too.
   */
  onCorrect: (name: string) => void;
  onVoice: () => void;
  onKeyboard: () => void;
}

/** The panel for correcting the food with another name or a description. A correction starts a new analysis. */
export function CorrectionPanel({ name, correctionText, onCorrect, onVoice, onKeyboard }: Props) {
  const t = useTexts(texts);
  // The name is just the starting value. If the prop changes while the panel stays mounted, the
  // draft keeps what it had; a fresh start needs a remount.
  const [draft, setDraft] = useState(name);
  // Both the button's disabled state and the submit use this trimmed value, so a draft of three
  // spaces counts as empty in both places.
  const wanted = draft.trim();

  const submit = () => {
    // The disabled button does not cover the done key, which calls this function directly, so the
    // empty case must be stopped here as well.
    if (!wanted) return;
    dismissKeyboard();
    onCorrect(wanted);
  };
  return (
    <View style={styles.panel}>
      {correctionText !== '' && (
        <AppText size="small" weight="medium" style={styles.correction}>
          {correctionText}
        </AppText>
      )}
      <AppText aria-hidden size="small" style={styles.quiet}>
        {t.editFoodName}
      </AppText>
      <View style={styles.row}>
        <TextField
          compact
          aria-label={t.editFoodName}
          placeholder={t.foodNamePlaceholder}
          value={draft}
          onChangeText={setDraft}
          onSubmitEditing={submit}
          selectTextOnFocus
          returnKeyType="done"
          style={styles.field}
        />
        <Button small disabled={!wanted} label={t.reanalyze} onPress={submit} style={styles.send} />
      </View>
      <View style={styles.row}>
        <View style={styles.line} />
        <AppText size="caption" style={styles.quiet}>
          {t.orSeparator}
        </AppText>
        <View style={styles.line} />
      </View>
      <View style={styles.row}>
        <AppText size="small" style={styles.tell}>
          {t.tellUsFood}
        </AppText>
        <WordsButton icon="microphone" label={t.correctBySpeech} onPress={onVoice} />
        <WordsButton icon="keyboard-o" label={t.correctByKeyboard} onPress={onKeyboard} />
      </View>
    </View>
  );
}

/**
 * The zero minimum width lets the text field shrink beside the button when the row is narrow.
 */
const styles = StyleSheet.create({
  panel: {
    marginTop: 10,
    padding: 14,
    gap: 10,
    alignItems: 'center',
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: fade(CameraColors.lightAccent, 0.35),
    backgroundColor: 'rgba(20,14,40,0.55)',
  },
  correction: { textAlign: 'center', color: CameraColors.amber },
  quiet: { color: CameraColors.muted },
  row: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 10 },
  field: { flex: 1, minWidth: 0 },
  send: { minHeight: 44 },
  line: { flex: 1, height: StyleSheet.hairlineWidth, backgroundColor: CameraColors.muted },
  tell: { flex: 1 },
});

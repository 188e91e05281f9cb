/*
 * Asks for a short text and a category and hands both to the parent. The outer component only
 * frames the sheet, while `Draft` inside it holds the input. Confirming does not close anything
 * here: the parent saves and then sets `visible` to false, so the user keeps the text if saving
 * fails.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';

import { CATEGORIES } from '@/components/memory/categories';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { Chip } from '@/components/ui/Chip';
import { SheetBody } from '@/components/ui/SheetBody';
import { TextField } from '@/components/ui/TextField';
import { Space } from '@/constants/theme';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useTexts } from '@/hooks/useTexts';
import type { MemoryCategory } from '@/lib/memory/extraction';
import { dismissKeyboard } from '@/lib/platform/keyboard';

/**
 * The field counts the characters as typed, before trimming, so the text passed on can be shorter
 * than this but not longer.
 */
const MOST_CHARACTERS = 100;
/** The input gets the focus after this time. Otherwise the keyboard would push at the sheet while it slides in. */
const SLIDE_IN_MS = 350;

interface Props {
  visible: boolean;
  /** The sheet stays open with its text until the parent closes it. */
  onConfirm: (text: string, category: MemoryCategory) => Promise<void>;
  onClose: () => void;
}

/** A sheet to type in something that the AI should remember. */
export function MemoryModal({ visible, onConfirm, onClose }: Props) {
  const t = useTexts();
  // The keyboard is dismissed here as well, since the sheet can be closed while the input still
  // has the focus.
  const close = () => {
    dismissKeyboard();
    onClose();
  };
  return (
    <BottomSheet visible={visible} onClose={close} label={t.aiMemoryAddTitle} dimOpacity={0.4} avoidKeyboard>
      <SheetBody title={t.aiMemoryAddTitle}>
        <Draft onConfirm={onConfirm} />
      </SheetBody>
    </BottomSheet>
  );
}

/**
 * The text and category live as long as this component is mounted. A new mount starts with an
 * empty text.
 */
function Draft({ onConfirm }: Pick<Props, 'onConfirm'>) {
  const t = useTexts();
  const input = useRef<TextInput>(null);
  const [text, setText] = useState('');
  // There is a category from the start, so `onConfirm` needs no case for a missing one.
  const [category, setCategory] = useState<MemoryCategory>('health_condition');
  const { busy, run } = useOneAtATime();

  // Runs once per mount. If the sheet's content goes away within the delay, the cleanup cancels
  // the focus.
  useEffect(() => {
    const timer = setTimeout(() => input.current?.focus(), SLIDE_IN_MS);
    return () => clearTimeout(timer);
  }, []);

  // Text of nothing but spaces becomes empty and keeps the button disabled. The trimmed form is
  // also what gets saved.
  const typed = text.trim();
  return (
    <>
      <View role="radiogroup" style={styles.chips}>
        {CATEGORIES.map(({ key, label }) => (
          <Chip key={key} label={t[label]} selected={key === category} onPress={() => setCategory(key)} />
        ))}
      </View>
      <TextField
        ref={input}
        multiline
        placeholder={t.aiMemoryPlaceholder}
        maxLength={MOST_CHARACTERS}
        value={text}
        onChangeText={setText}
      />
      <Button
        label={t.confirm}
        disabled={typed === ''}
        busy={busy}
        onPress={() => {
          dismissKeyboard();
          void run(() => onConfirm(typed, category));
        }}
        style={styles.confirm}
      />
    </>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: Space.s, marginBottom: 14 },
  confirm: { marginTop: 14 },
});

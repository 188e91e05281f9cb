import { useEffect, useRef } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';

import { CameraColors } from '@/components/camera/look';
import { ListeningMeter, MicrophoneButton } from '@/components/camera/Microphone';
import { texts } from '@/components/camera/texts';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { IconButton } from '@/components/ui/IconButton';
import { Live } from '@/components/ui/Live';
import { SheetBody } from '@/components/ui/SheetBody';
import { TextField } from '@/components/ui/TextField';
import { Space } from '@/constants/theme';
import { useLastShown } from '@/hooks/useLastShown';
import { useTexts } from '@/hooks/useTexts';

const MAX_CHARACTERS = 500;
/** The text field gets the focus after this time. Otherwise the keyboard would push at the sheet while it slides in. */
const FOCUS_AFTER_MS = 320;

interface Props {
  /** Whether the user speaks or types. Null closes the sheet. */
  inputMode: 'voice' | 'text' | null;
  isListening: boolean;
  /** The text that was typed or heard so far. */
  textDraft: string;
  onTextChange: (text: string) => void;
  onTextSubmit: () => void;
  onVoiceStart?: () => void;
  onVoiceStop: () => void;
  onDismiss: () => void;
  /** Shown while listening, until the first words are heard. */
  listeningHint?: string;
  textPlaceholder?: string;
  /** The name of the sheet and its text field for screen readers. By default it asks for a meal. */
  label?: string;
}

/** A sheet for describing a meal by voice or keyboard. The parent holds the text and the speech recogniser. */
export function CameraInputSheet(props: Props) {
  const t = useTexts();
  const visible = props.inputMode !== null;
  const shown = useLastShown(visible, props);
  const typing = shown.inputMode === 'text';
  const listening = !typing && props.isListening;
  return (
    <BottomSheet
      visible={visible}
      onClose={props.onDismiss}
      label={shown.label ?? t.describeYourMeal}
      dimOpacity={0.62}
      enableDrag={false}
      avoidKeyboard
    >
      <SheetBody style={styles.body}>
        <Status active={typing || listening}>
          {typing ? t.camStatusTextInput : listening ? t.camStatusListening : t.camStatusStandby}
        </Status>
        {typing ? <Typing {...shown} /> : <Speaking {...shown} isListening={listening} />}
      </SheetBody>
    </BottomSheet>
  );
}

function Status({ active, children }: { active: boolean; children: string }) {
  return (
    <View style={styles.status}>
      <View style={[styles.dot, active && styles.active]} />
      <Live>
        <AppText size="caption" tone="muted" weight="semiBold" style={styles.statusText}>
          {children}
        </AppText>
      </Live>
    </View>
  );
}

function Speaking({ isListening, textDraft, onVoiceStart, onVoiceStop, listeningHint }: Props) {
  const t = useTexts();
  return (
    <>
      <ListeningMeter active={isListening} />
      <MicrophoneButton
        listening={isListening}
        onPress={isListening ? onVoiceStop : (onVoiceStart ?? onVoiceStop)}
      />
      <AppText size="body" numberOfLines={3} style={styles.heard}>
        {textDraft || (isListening ? (listeningHint ?? t.listeningHint) : '...')}
      </AppText>
    </>
  );
}

function Typing({ textDraft, onTextChange, onTextSubmit, textPlaceholder, label }: Props) {
  const t = useTexts(texts);
  const field = useRef<TextInput>(null);
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), FOCUS_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={styles.typing}>
      <TextField
        ref={field}
        multiline
        // The enter key sends the text, because a meal's description needs no line breaks.
        blurOnSubmit
        enterKeyHint="send"
        aria-label={label ?? t.describeYourMeal}
        placeholder={textPlaceholder ?? t.textInputPlaceholder}
        maxLength={MAX_CHARACTERS}
        value={textDraft}
        onChangeText={onTextChange}
        onSubmitEditing={onTextSubmit}
        style={styles.field}
        inputStyle={styles.input}
      />
      <IconButton
        icon="arrow-up"
        label={t.send}
        color={CameraColors.text}
        disabled={textDraft.trim() === ''}
        onPress={onTextSubmit}
        style={styles.send}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  body: { gap: Space.m },
  status: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: Space.s },
  dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: '#4b5563' },
  active: { backgroundColor: CameraColors.success, boxShadow: `0 0 8px ${CameraColors.success}` },
  statusText: { letterSpacing: 2 },
  heard: { minHeight: 44, textAlign: 'center' },
  typing: { flexDirection: 'row', alignItems: 'flex-end', gap: Space.s },
  field: { flex: 1 },
  input: { minHeight: 72, maxHeight: 110 },
  send: { width: 44, height: 44, marginBottom: 4, borderRadius: 22, backgroundColor: CameraColors.accent },
});

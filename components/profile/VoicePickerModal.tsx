/*
 * Shows the voices as radio rows in a bottom sheet and plays a sample of them. The sheet keeps no
 * choice of its own: a press reports the id through `onSelect`, and the parent passes the new
 * `selectedId` back. Samples start from a row or its speaker button and are stopped when the sheet
 * closes. If the list is empty, a panel takes its place whose buttons send Android intents for
 * installing voices or opening the settings.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { texts } from '@/components/profile/texts';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet, BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { RowButton, RowName } from '@/components/ui/RowButton';
import { SheetBody } from '@/components/ui/SheetBody';
import { fmt } from '@/constants/i18n';
import { Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { sendIntent } from '@/lib/platform/intents';
import type { VoiceOption } from '@/lib/profile/voices';
import { stop } from '@/lib/speech/speaker';
import { speak } from '@/lib/speech/speech';

interface Props {
  visible: boolean;
  voices: readonly VoiceOption[];
  /**
   * Undefined, or an id that is not in `voices`, leaves all rows unchecked.
   */
  selectedId: string | undefined;
  /** The sheet stays open, so that the user can try one voice after another. */
  onSelect: (id: string) => void;
  /**
   * Called after the sample has been stopped. The parent must then set `visible` to false.
   */
  onClose: () => void;
}

/** Picks the voice that reads texts aloud. Each choice is played at once. */
export function VoicePickerModal({ visible, voices, selectedId, onSelect, onClose }: Props) {
  const t = useTexts(texts);
  const language = useLanguage();
  const { height } = useWindowDimensions();
  // Sample text and language tag both follow the app's language, so `voices` should hold voices of
  // that language.
  const preview = (voice: string) =>
    void speak(t.voiceSample, { language: language === 'zh' ? 'zh-CN' : 'en-US', voice, rate: 0.95 });
  // Stops first, since a sample that is still playing would otherwise go on after the sheet is
  // gone.
  const close = () => {
    stop();
    onClose();
  };
  return (
    <BottomSheet visible={visible} onClose={close} label={t.voicesTitle} dimOpacity={0.4}>
      <SheetBody title={t.voicesTitle}>
        <BottomSheetScrollView
          role={voices.length > 0 ? 'radiogroup' : undefined}
          aria-label={t.voicesTitle}
          style={{ flexGrow: 0, maxHeight: height * 0.55 }}
        >
          {voices.length === 0 && <NoVoices />}
          {voices.map((voice) => (
            <Voice
              key={voice.id}
              voice={voice}
              selected={voice.id === selectedId}
              onPress={() => {
                onSelect(voice.id);
                // Gets the id directly, because `selectedId` still holds the former choice until
                // the parent has rendered again.
                preview(voice.id);
              }}
              onPreview={() => preview(voice.id)}
            />
          ))}
        </BottomSheetScrollView>
      </SheetBody>
    </BottomSheet>
  );
}

interface VoiceProps {
  voice: VoiceOption;
  selected: boolean;
  /**
   * Chooses the voice and plays it.
   */
  onPress: () => void;
  /**
   * Plays the voice and leaves the choice as it is.
   */
  onPreview: () => void;
}

function Voice({ voice: { name, gender, badge }, selected, onPress, onPreview }: VoiceProps) {
  const t = useTexts(texts);
  const colors = useColors();
  // A gender other than 'female' gets the male icon and colour. Without a gender the icon is left
  // out altogether.
  const female = gender === 'female';
  return (
    <RowButton
      divided
      role="radio"
      label={name}
      checked={selected}
      onPress={onPress}
      style={[styles.voice, { borderColor: colors.border }]}
    >
      {gender && <Icon name={female ? 'venus' : 'mars'} color={female ? FEMALE : MALE} />}
      <RowName style={styles.name}>
        <AppText tone={selected ? 'accent' : 'text'} weight={selected ? 'bold' : 'regular'}>
          {badge ? `${name} ${badge}` : name}
        </AppText>
      </RowName>
      <IconButton icon="volume-up" label={fmt(t.listenTo, { what: name })} onPress={onPreview} />
      <View style={styles.check}>{selected && <Icon name="check" color={colors.tint} />}</View>
    </RowButton>
  );
}

/**
 * These two do not change with the theme, unlike the colours from `useColors`.
 */
const FEMALE = '#ec4899';
const MALE = '#3b82f6';

/**
 * The second intent is sent only if the first resolves to something falsy, so at most one of the
 * two screens is meant to open. The result tells whether either attempt succeeded.
 */
const openSpeechSettings = async () =>
  (await sendIntent('com.android.settings.TTS_SETTINGS')) ||
  (await sendIntent('android.settings.ACCESSIBILITY_SETTINGS'));

/**
 * Goes from the most specific screen to the most general: voice data, then speech settings, then
 * accessibility settings. Each step is tried only after the one before it came back falsy.
 */
const installVoices = async () =>
  (await sendIntent('android.speech.tts.engine.INSTALL_TTS_DATA')) || (await openSpeechSettings());

/** Shown when there is no voice to choose from. Offers to install one on the phone. */
function NoVoices() {
  const t = useTexts();
  const colors = useColors();
  return (
    <View style={styles.none}>
      <Icon name="volume-off" size={36} color={colors.icon} />
      <AppText role="heading" size="label" balanced style={styles.centred}>
        {t.voiceNoneTitle}
      </AppText>
      <AppText size="small" tone="muted" style={styles.centred}>
        {t.voiceNoneBody}
      </AppText>
      <Button icon="download" label={t.voiceInstallData} onPress={() => void installVoices()} />
      <AppText size="caption" tone="muted" style={styles.centred}>
        {t.voiceInstallHint}
      </AppText>
      <Button kind="outline" label={t.voiceOpenTtsSettings} onPress={() => void openSpeechSettings()} />
    </View>
  );
}

/**
 * `check` keeps its width of 20 even when it is empty, so names and speaker buttons do not shift
 * when the choice moves to another row. `name` takes the space that is left.
 */
const styles = StyleSheet.create({
  voice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.m,
    minHeight: 52,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  name: { flex: 1 },
  check: { width: 20 },
  none: { alignItems: 'center', gap: Space.m, paddingVertical: Space.s },
  centred: { textAlign: 'center' },
});

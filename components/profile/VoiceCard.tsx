/*
 * Lets the user choose how texts are read aloud: with which engine, with which voice, and whether
 * it starts by itself. The choices are stored preferences rather than component state: a row
 * writes with `savePreference`, and `usePreference` renders the view again with the new value. The
 * engine decides which of two rows is mounted. Each of them builds its own voice list and a
 * preference key that contains the app's language, and hands both to the shared `VoiceRow`, which
 * opens the picker sheet.
 */
import { useEffect, useState } from 'react';

import { CardTitle } from '@/components/profile/CardTitle';
import { ChoiceRow } from '@/components/profile/ChoiceRow';
import { OnceOpened } from '@/components/profile/OnceOpened';
import { texts } from '@/components/profile/texts';
import { usePreference } from '@/components/profile/useProfileField';
import { Card } from '@/components/ui/Card';
import { lazyView } from '@/components/ui/lazyView';
import { ListRow } from '@/components/ui/ListRow';
import { useFocused } from '@/hooks/useFocused';
import { useAppActive } from '@/hooks/useLive';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { kv } from '@/lib/kv';
import type { SystemVoice } from '@/lib/platform/system-tts';
import { savePreference } from '@/lib/profile/preferences';
import { listSystemVoices, onlineVoices, refreshOnlineVoices, type VoiceOption } from '@/lib/profile/voices';
import { getEdgeVoices, isGatewayConfigured } from '@/lib/speech/gateway';
import { getAvailableVoices, resetSystemVoiceCache } from '@/lib/speech/speech';
import { useStore } from '@/lib/utils/store';

/**
 * The picker is a named export, so it is taken out of the module here once the dynamic import has
 * resolved.
 */
const VoicePickerModal = lazyView(
  async () => (await import('@/components/profile/VoicePickerModal')).VoicePickerModal,
);

/** Settings for reading texts aloud. */
export function VoiceCard() {
  const t = useTexts();
  const autoRead = usePreference('tts_auto_read') === 'true';
  // Whatever is not 'system' counts as 'edge', so a phone with nothing stored (null) starts with
  // the online voices. This has to agree with `standard="edge"` below.
  const engine = usePreference('tts_provider') === 'system' ? 'system' : 'edge';
  useEffect(() => {
    // Opening the card switches this setting on, also when nothing is stored yet. The check spares
    // later openings a needless save.
    if (kv.get('tts_enhanced') !== 'true') savePreference('tts_enhanced', 'true');
    // Not awaited: `OnlineVoiceRow` subscribes to the `onlineVoices` store and shows what it holds
    // in the meantime.
    if (isGatewayConfigured()) void refreshOnlineVoices();
  }, []);
  return (
    <>
      <CardTitle title={t.voiceSettings} about={t.voiceSettingsNote} />
      <Card flush>
        <ChoiceRow
          label={t.ttsProvider}
          info={{ title: t.ttsProvider, body: t.ttsEdgeNote }}
          options={[
            { key: 'system', label: t.ttsProviderLocal },
            { key: 'edge', label: t.ttsProviderEdge },
          ]}
          value={engine}
          standard="edge"
          onChoose={(chosen) => savePreference('tts_provider', chosen)}
        />
        {engine === 'system' ? <PhoneVoiceRow /> : <OnlineVoiceRow />}
        <ChoiceRow
          label={t.ttsAutoRead}
          info={{ title: t.ttsAutoRead, body: t.ttsAutoReadDesc }}
          options={[
            { key: 'true', label: t.toggleOn },
            { key: 'false', label: t.toggleOff },
          ]}
          value={String(autoRead)}
          standard="false"
          onChoose={(chosen) => savePreference('tts_auto_read', chosen)}
        />
      </Card>
    </>
  );
}

/** The phone's voices. They are read again whenever the user comes back, perhaps after installing one. */
function useSystemVoices(): readonly SystemVoice[] {
  const [voices, setVoices] = useState<readonly SystemVoice[]>([]);
  const active = useAppActive();
  const focused = useFocused();
  // Must stay above the next effect. Effects of one component run in the order they are written,
  // so on a return to the app the cache is emptied before the voices are asked for. Below it, the
  // old list would be read once more.
  useEffect(() => {
    if (active) resetSystemVoiceCache();
  }, [active]);
  useEffect(() => {
    if (!active || !focused) return;
    // Set by the cleanup when the app or screen is left or the row unmounts, so that a late answer
    // is dropped. A failed read keeps the list found before.
    let left = false;
    void getAvailableVoices().then((found) => {
      if (found.success && !left) setVoices(found.data);
    });
    return () => {
      left = true;
    };
  }, [active, focused]);
  return voices;
}

function PhoneVoiceRow() {
  const language = useLanguage();
  const t = useTexts(texts);
  // The list starts empty and stays so until the first answer arrives, so `standardVoice` can show
  // briefly even on a phone that has voices.
  const voices = listSystemVoices(useSystemVoices(), language);
  return (
    <VoiceRow
      preference={`tts_voice_${language}`}
      voices={voices}
      none={voices.length === 0 ? t.standardVoice : ''}
    />
  );
}

/**
 * Only changes the name shown for this id. It neither preselects the voice nor moves it up the
 * list.
 */
const RECOMMENDED = 'v_cosy_en_emma';

function OnlineVoiceRow() {
  const language = useLanguage();
  const t = useTexts();
  // Read before the early return below, because hooks must run in the same order on each render.
  const known = useStore(onlineVoices);
  // Without a gateway the row uses another list and also another preference key, so the two
  // choices do not overwrite each other.
  if (!isGatewayConfigured())
    return <VoiceRow preference={`tts_edge_voice_${language}`} voices={getEdgeVoices(language)} />;
  const voices = known
    .filter(({ lang }) => lang === language)
    .map(({ id, name, gender }) => ({
      id,
      name: id === RECOMMENDED ? `${name} ${t.optRecommended}` : name,
      gender: gender || undefined,
    }));
  return <VoiceRow preference={`tts_online_voice_${language}`} voices={voices} />;
}

interface VoiceRowProps {
  /**
   * Three prefixes times two languages make six keys, such as `tts_voice_zh` or
   * `tts_online_voice_en`. A voice is therefore remembered per source and language.
   */
  preference: `tts_${'' | 'edge_' | 'online_'}voice_${'zh' | 'en'}`;
  voices: readonly VoiceOption[];
  /** Shown when no voice of the list is chosen. */
  none?: string;
}

function VoiceRow({ preference, voices, none = '' }: VoiceRowProps) {
  const t = useTexts(texts);
  // With nothing stored, the first voice counts as chosen, though it is not saved. A stored id
  // that is absent from the list is kept as it is: the row then shows `none`, and no voice in the
  // sheet is checked.
  const selectedId = usePreference(preference) || voices[0]?.id;
  const [open, setOpen] = useState(false);
  return (
    <>
      <ListRow
        label={t.voiceReader}
        value={voices.find(({ id }) => id === selectedId)?.name ?? none}
        onPress={() => setOpen(true)}
      />
      <OnceOpened open={open}>
        <VoicePickerModal
          visible={open}
          voices={voices}
          selectedId={selectedId}
          onSelect={(id) => savePreference(preference, id)}
          onClose={() => setOpen(false)}
        />
      </OnceOpened>
    </>
  );
}

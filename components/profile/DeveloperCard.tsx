/*
 * Lists the developer options as rows of one card: switches, version checks and a few tools. Rows
 * that ask for one of two values await `askWhich` and change nothing when it gives null. Two
 * debugging flags are kept in `kv` and mirrored in state by `useFlag`, while the audio mode is
 * saved as a preference through `useSaves`. The version rows share one component that receives its
 * reading and fetching functions as props. The list of prompts is mounted, and so fetched, only
 * while developer mode is on.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { showSttDiagnostics, showVersions, type Versions } from '@/components/profile/developer-alerts';
import { texts } from '@/components/profile/developer-texts';
import { OnceOpened } from '@/components/profile/OnceOpened';
import { useSaves } from '@/components/profile/SaveNotices';
import { usePreference } from '@/components/profile/useProfileField';
import { PushTestModal } from '@/components/reminders/PushTestModal';
import { AppText } from '@/components/ui/AppText';
import { Card } from '@/components/ui/Card';
import { ListRow } from '@/components/ui/ListRow';
import { SectionTitle } from '@/components/ui/SectionTitle';
import { Notices, Space } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { getLocalDateString, getLocalTimeString } from '@/lib/dates/local-date';
import { resetHomeTourSeen } from '@/lib/home-tour/flags';
import { kv } from '@/lib/kv';
import type { LocalKey } from '@/lib/kv/keys';
import { fetchServerTipsVersion, getLocalTipsInfo } from '@/lib/nutrition/tips';
import { alert } from '@/lib/platform/dialog';
import {
  fetchPromptVersions,
  isDeveloperMode,
  type PromptVersion,
  setDeveloperMode,
  setDeveloperUnlocked,
} from '@/lib/profile/developer';
import { refreshOnlineVoices } from '@/lib/profile/voices';
import { fetchServerTopicsVersion, getLocalTopicsInfo } from '@/lib/ravo/topics';
import { fetchServerVoicesVersion, getLocalVoicesInfo } from '@/lib/speech/online-voices';

/** Shows a dialog with two options. Resolves to the index of the pressed one, or to null. */
async function askWhich(title: string, labels: [string, string], current: 0 | 1, cancel: string) {
  // Marks the current option: with the labels "Off" and "On" and `current` = 1, the buttons read
  // "Off" and "✓ On".
  const buttons = labels.map((text, index) => ({ text: index === current ? `✓ ${text}` : text }));
  const pressed = await alert(title, undefined, [...buttons, { text: cancel, style: 'cancel' }]);
  // The cancel button comes last and has index 2. That index, like any result other than 0 and 1,
  // becomes null, so that callers have one value for "no choice".
  return pressed === 0 || pressed === 1 ? pressed : null;
}

/** The developer options. Five taps on "About" within a minute show or hide them. */
export function DeveloperCard() {
  const t = useTexts(texts);
  const userId = useAuthContext().user?.id;
  // React calls `isDeveloperMode` once, on mount. Later changes reach this state only through
  // `setDeveloping`.
  const [developing, setDeveloping] = useState(isDeveloperMode);
  const [pushing, setPushing] = useState(false);

  const chooseMode = async () => {
    const chosen = await askWhich(t.toggle, [t.toggleOff, t.toggleOn], developing ? 1 : 0, t.cancel);
    if (chosen === 0) setDeveloperUnlocked(false);
    // A cancelled dialog gives null and stops here too, so only index 1 switches the mode on.
    if (chosen !== 1) return;
    // The setting is stored as well as put into state: the state redraws this card, and the stored
    // value is what the next mount starts from.
    setDeveloperMode(true);
    setDeveloping(true);
  };
  const replayTour = () => {
    // The mark that the tour was seen belongs to one user, so the reset needs an id.
    if (userId) resetHomeTourSeen(userId);
    void alert(t.reset, t.backToHome);
  };
  return (
    <>
      <SectionTitle>{t.title}</SectionTitle>
      <Card flush>
        <ListRow
          label={t.toggle}
          info={{ title: t.toggle, body: t.toggleAbout }}
          value={developing ? t.toggleOn : t.toggleOff}
          onPress={() => void chooseMode()}
        />
        <SttToastRow />
        <ListRow label={t.stt} value={t.tapToView} onPress={() => showSttDiagnostics(t)} />
        <AudioModeRow />
        <IconSwitchRow />
        <VersionRow
          title={t.topicsVersion}
          unit={t.topics}
          update={t.topicsUpdate}
          local={getLocalTopicsInfo}
          fetchServer={fetchServerTopicsVersion}
        />
        <ListRow label={t.replayTour} onPress={replayTour} />
        <VersionRow
          title={t.tipsVersion}
          unit={t.tips}
          update={t.tipsUpdate}
          local={getLocalTipsInfo}
          fetchServer={fetchServerTipsVersion}
        />
        <VersionRow
          title={t.voicesVersion}
          unit={t.voices}
          update={t.voicesUpdate}
          local={getLocalVoicesInfo}
          fetchServer={fetchServerVoicesVersion}
          onUpdate={refreshOnlineVoices}
        />
        <ListRow label={t.pushTest} value={t.cloudOrPhone} onPress={() => setPushing(true)} />
        {developing && <PromptVersions />}
      </Card>
      <OnceOpened open={pushing}>
        <PushTestModal visible={pushing} onClose={() => setPushing(false)} />
      </OnceOpened>
    </>
  );
}

/**
 * The names under which the two flags are stored. A flag whose name changes reads as off until it
 * is set again, because nothing is stored under the new name.
 */
const STT_TOAST_KEY = 'ravo_whisper_debug';
const ICON_SWITCH_KEY = 'icon_switch_debug';

/**
 * Keeps a flag in `kv` as the text 'true' or 'false', with a copy in state so that the row
 * redraws. Any other stored value, or none, counts as off. The store is read once, on mount, so a
 * value written elsewhere while the row is mounted does not show in it.
 */
function useFlag(key: LocalKey): [boolean, (on: boolean) => void] {
  const [on, setOn] = useState(() => kv.get(key) === 'true');
  const keep = (next: boolean) => {
    kv.set(key, String(next));
    setOn(next);
  };
  return [on, keep];
}

function SttToastRow() {
  const t = useTexts(texts);
  const [on, setOn] = useFlag(STT_TOAST_KEY);
  const choose = async () => {
    const chosen = await askWhich(t.sttToast, [t.toggleOff, t.toggleOn], on ? 1 : 0, t.cancel);
    // The labels were passed as off, on, so index 1 means on. The check is against null because
    // index 0 is a real choice, too.
    if (chosen !== null) setOn(chosen === 1);
  };
  return (
    <ListRow
      label={t.sttToast}
      info={{ title: t.sttToast, body: t.sttToastAbout }}
      value={on ? t.toggleOn : t.toggleOff}
      onPress={() => void choose()}
    />
  );
}

function AudioModeRow() {
  const t = useTexts(texts);
  const { savePreference } = useSaves();
  // Only 'bluetooth' counts as the low-latency mode. Any other value, or none, shows as the
  // standard mode, which is stored as 'speaker' once it is chosen.
  const low = usePreference('ravo_audio_mode') === 'bluetooth';
  const choose = async () => {
    const chosen = await askWhich(t.audioMode, [t.standardLouder, t.lowLatencyMic], low ? 1 : 0, t.cancel);
    if (chosen !== null) savePreference('ravo_audio_mode', chosen === 1 ? 'bluetooth' : 'speaker');
  };
  return (
    <ListRow label={t.audioMode} value={low ? t.lowLatency : t.standard} onPress={() => void choose()} />
  );
}

/**
 * Flips its flag at the press, without a dialog, which is why the row has no chevron.
 */
function IconSwitchRow() {
  const t = useTexts(texts);
  const { flashAutoSave } = useSaves();
  const [on, setOn] = useFlag(ICON_SWITCH_KEY);
  return (
    <ListRow
      label={t.iconSwitch}
      value={on ? t.toggleOn : t.toggleOff}
      valueTone={on ? 'accent' : undefined}
      chevron={false}
      onPress={() => {
        setOn(!on);
        // `useFlag` writes to the store without telling anyone, so the row itself asks for the
        // notice.
        flashAutoSave('saved');
      }}
    />
  );
}

/**
 * Here `local` is a function instead of a value, so that the row can read the local version again
 * after a check or an update.
 */
interface VersionProps extends Omit<Versions, 'local'> {
  local: () => Versions['local'];
  onUpdate?: () => Promise<void>;
}

function VersionRow({ local, onUpdate, ...versions }: VersionProps) {
  const t = useTexts(texts);
  // React calls `local` for the first value, so the row has a version to show before any server is
  // asked.
  const [here, setHere] = useState(local);
  const compare = async () => {
    // Reads again at the press, because the local data may have changed since the row was drawn.
    // The row and the dialog then show the same numbers.
    const now = local();
    setHere(now);
    // Goes on only if `showVersions` resolves to a truthy value and the row has an update
    // function. Of the three rows in the card only the voices have one; the topics and the tips
    // end with the dialog.
    if (!(await showVersions({ ...versions, local: now }, t)) || !onUpdate) return;
    await onUpdate();
    // The update may have changed the local data, so the row reads it once more. This must wait
    // for `onUpdate`, or the old version would stay on display.
    setHere(local());
  };
  // Without a version the row shows a dash: a count of 12 gives "v— · 12".
  return (
    <ListRow
      label={versions.title}
      value={`v${here.version ?? '—'} · ${here.count}`}
      onPress={() => void compare()}
    />
  );
}

function PromptVersions() {
  const t = useTexts(texts);
  const [prompts, setPrompts] = useState<PromptVersion[]>([]);
  useEffect(() => {
    // Set when the component unmounts, for example because the card is closed during the fetch. An
    // answer that arrives later is then dropped.
    let left = false;
    void fetchPromptVersions().then((found) => {
      if (found && !left) setPrompts(found);
    });
    return () => {
      left = true;
    };
  }, []);
  return (
    <View style={styles.prompts}>
      <AppText size="caption" tone="muted" weight="semiBold">
        {t.prompts}
      </AppText>
      {prompts.length === 0 && (
        <AppText size="caption" tone="muted">
          {t.loading}
        </AppText>
      )}
      {prompts.map((prompt) => (
        <Prompt key={`${prompt.key} ${prompt.locale}`} prompt={prompt} />
      ))}
    </View>
  );
}

function Prompt({ prompt: { key, locale, version, updated_at } }: { prompt: PromptVersion }) {
  const colors = useColors();
  const updated = new Date(updated_at);
  return (
    <View style={[styles.prompt, { borderColor: colors.border }]}>
      <AppText size="caption" style={styles.key}>
        {key}
      </AppText>
      <Badge {...(locale === 'zh' ? CHINESE : Notices.attention)} words={locale.toUpperCase()} />
      <Badge {...Notices.good} words={`v${version}`} />
      <AppText size="caption" tone="muted">
        {getLocalDateString(updated)} {getLocalTimeString(updated)}
      </AppText>
    </View>
  );
}

/**
 * Has the same two fields as the entries of `Notices` used here, so that either can be spread into
 * `Badge`.
 */
const CHINESE = { text: '#1d4ed8', background: '#dbeafe' };

function Badge({ words, text, background }: { words: string; text: string; background: string }) {
  return (
    <AppText
      size="caption"
      weight="semiBold"
      style={[styles.badge, { color: text, backgroundColor: background }]}
    >
      {words}
    </AppText>
  );
}

const styles = StyleSheet.create({
  prompts: { gap: Space.s, padding: Space.l },
  prompt: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: Space.s,
    paddingTop: Space.s,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  key: { flexGrow: 1 },
  badge: { paddingHorizontal: 6, borderRadius: 6, overflow: 'hidden' },
});

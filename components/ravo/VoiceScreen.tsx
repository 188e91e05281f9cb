/*
 * Puts the whole voice page together: the replies above the orb, the user's own lines below it,
 * and the controls as a layer over both. `useConversation` supplies the `ravo` object, which
 * carries the state and the actions, and nearly every part of the page reads from it or calls it.
 * The page itself only keeps whether the info dialog and the text sheet are open. Leaving through
 * `close` either keeps a running session for later or resets it.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Controls } from '@/components/ravo/Controls';
import { FoodConfirmCard } from '@/components/ravo/FoodConfirmCard';
import { Lines } from '@/components/ravo/Lines';
import { RavoColors } from '@/components/ravo/look';
import { OrbRow } from '@/components/ravo/OrbRow';
import { RavoHeaderCenter } from '@/components/ravo/RavoHeaderCenter';
import { RavoInfoModal } from '@/components/ravo/RavoInfoModal';
import { RecordedCard } from '@/components/ravo/RecordedCard';
import { SttDebugOverlay } from '@/components/ravo/SttDebugOverlay';
import { TextEntry } from '@/components/ravo/TextEntry';
import { texts } from '@/components/ravo/texts';
import { Topics, useTopics } from '@/components/ravo/Topics';
import { useAwake } from '@/components/ravo/useAwake';
import { useConversation } from '@/components/ravo/useConversation';
import { useHandOff } from '@/components/ravo/useHandOff';
import { useMealLog } from '@/components/ravo/useMealLog';
import { useVitals } from '@/components/ravo/useVitals';
import { VitalTags } from '@/components/ravo/VitalTags';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { IconButton } from '@/components/ui/IconButton';
import { lazyView } from '@/components/ui/lazyView';
import { Space } from '@/constants/theme';
import { useGoBack } from '@/hooks/useGoBack';
import { useRavoSessionOperations } from '@/hooks/useRavoSession';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { AlwaysDark } from '@/hooks/useTheme';
import { useUnstored } from '@/hooks/useUnstored';
import { pauseHeavySync } from '@/lib/health/heavy-sync';
import { inertProps } from '@/lib/platform/inert';
import { preloadSounds } from '@/lib/speech/sounds';

/**
 * The dynamic import keeps the camera's code out of the initial load of this page. It is needed
 * only once `mealLog.camera` is set.
 */
const FoodCamera = lazyView(async () => (await import('@/components/camera/FoodCamera')).FoodCamera);

/** The page has slid out after this time. Then the dialog asks whether to keep the conversation. */
const PAGE_GONE_MS = 320;
/** Shorter conversations are not searched for things to remember. */
const LEAST_LINES = 3;

/**
 * `Conversation` is a component of its own so that its hooks run below `AlwaysDark`. Hooks called
 * here would run above it.
 */
export function VoiceScreen() {
  return (
    <AlwaysDark>
      <StatusBar style="light" />
      <Conversation />
    </AlwaysDark>
  );
}

function Conversation() {
  const t = useTexts(texts);
  const insets = useSafeAreaInsets();
  const goBack = useGoBack();
  const sessions = useRavoSessionOperations();
  const { ravo, locale, user, memory, known } = useConversation();
  const { state, messages, transcript, sessionActive, sessionTimeLeft, pendingFoodData } = ravo;
  const vitals = useVitals(user?.id);
  const topics = useTopics();
  const [informs, setInforms] = useState(false);
  const [types, setTypes] = useState(false);

  // Marks the text as sent by the app rather than typed or picked by the user. The meal log and
  // the hand-off both send through it.
  const discuss = (text: string) => ravo.sendTextMessage(text, { byApp: true });
  const mealLog = useMealLog({ locale, hush: ravo.cancelListening, discuss });
  // A text that is only shown goes in as an assistant message, so it appears among the replies. A
  // text to ask about goes through `discuss`.
  useHandOff({ locale, show: (text) => ravo.injectMessage('assistant', text), ask: discuss });
  useAwake(state !== 'idle');
  // Counts as unstored while a recognised food still waits for the user to confirm or skip it.
  useUnstored(pendingFoodData !== null);
  // The function is handed over as the effect itself, so a function that it returns runs as the
  // cleanup when the page unmounts. Wrapping it in braces without a return would lose that.
  useEffect(pauseHeavySync, []);
  useEffect(preloadSounds, []);

  // Order matters here. The history is read first, before the session is reset or put aside. Then
  // the session is settled, then the page goes back, and only then is the question about keeping
  // the conversation scheduled.
  const close = () => {
    const history = ravo.getChatHistory();
    // Not awaited, so that the page closes without waiting for the extraction. With 3 lines it
    // runs, with 2 it does not.
    if (history.length >= LEAST_LINES) void memory.extractMemoriesFromSession(history, locale);
    // An active session whose time has run out counts as over: with 0 left it is reset, with 40
    // left it is kept. The header uses the same condition.
    const goesOn = sessionActive && sessionTimeLeft > 0;
    if (goesOn) {
      ravo.cancelListening();
      ravo.persistForBackground();
    } else {
      ravo.reset();
    }
    goBack();
    // The timer is deliberately not cleared on unmount, since it has to fire after this page has
    // gone. `showClosePrompt` must therefore not depend on the page being mounted.
    if (goesOn) setTimeout(sessions.showClosePrompt, PAGE_GONE_MS);
  };

  // The conversation is one list, split by role for the two areas. A message with another role
  // would show up in neither.
  const replies = messages.filter(({ role }) => role === 'assistant');
  const own = messages.filter(({ role }) => role === 'user');
  // True while the text sheet or the camera lies over the page. The controls are then invisible
  // and inert, but not unmounted.
  const covered = types || mealLog.camera?.visible;
  // Shared by the controls and the lower area, which adds 48 to keep its text clear of the
  // controls floating above it. An inset of 34 gives 54 here and a margin of 102 there.
  const bottom = insets.bottom + 20;

  return (
    <LinearGradient colors={RavoColors.page} style={[styles.page, { paddingTop: insets.top }]}>
      <SttDebugOverlay line={ravo.whisperDebugLine} />
      <View style={styles.header}>
        <IconButton icon="chevron-down" label={t.close} color={RavoColors.muted} onPress={close} />
        <RavoHeaderCenter sessionActive={sessionActive && sessionTimeLeft > 0} title={t.ravoTitle} />
        <IconButton
          icon="info-circle"
          label={t.aboutRavo}
          color={RavoColors.muted}
          onPress={() => setInforms(true)}
        />
      </View>
      <VitalTags {...known} {...vitals} />

      <View style={styles.area}>
        <AppText weight="bold" style={styles.label}>
          RAVO
        </AppText>
        {/* Screen readers read new lines only while Ravo is muted, to avoid two voices at once. */}
        <Lines live={ravo.isMuted} messages={replies} waits={state !== 'idle'} />
        {ravo.recordedFeedback ? (
          <RecordedCard key={ravo.recordedFeedback} foodName={ravo.recordedFeedback} />
        ) : null}
      </View>

      <OrbRow ravo={ravo} />

      <View style={[styles.area, { marginBottom: bottom + 48 }]}>
        <AppText weight="bold" style={styles.label}>
          {t.you}
        </AppText>
        {own.length === 0 && state === 'idle' ? (
          <Topics topics={topics} onPick={ravo.sendTextMessage} />
        ) : (
          <Lines
            own
            messages={own}
            heard={state === 'listening' ? transcript : ''}
            waits={state === 'listening'}
          />
        )}
        {ravo.unanswered && state === 'idle' ? (
          <Button
            small
            kind="plain"
            icon="refresh"
            color={RavoColors.lightAccent}
            label={t.askAgain}
            onPress={ravo.askAgain}
            style={styles.askAgain}
          />
        ) : null}
        {pendingFoodData?.name ? (
          <FoodConfirmCard
            key={pendingFoodData.name}
            foodData={pendingFoodData}
            suggestedMealType={ravo.suggestedMealType}
            busy={state === 'thinking'}
            onConfirm={ravo.confirmFood}
            onSkip={ravo.skipFood}
          />
        ) : null}
      </View>

      {/* The controls stay mounted while they are covered, so that the focus returns to the pressed one. */}
      <View {...(covered && inertProps)} style={[styles.controls, covered ? styles.hidden : styles.open]}>
        <TextLimit>
          <Controls
            ravo={ravo}
            user={user}
            bottom={bottom}
            onType={() => {
              // Listening ends before the sheet opens, so that speech is not taken as a message
              // while the user types. `prepare` is called now rather than on sending, which gives
              // it the typing time as a head start.
              ravo.cancelListening();
              ravo.prepare();
              setTypes(true);
            }}
            onLogMeal={mealLog.open}
          />
        </TextLimit>
      </View>

      <RavoInfoModal visible={informs} onClose={() => setInforms(false)} />
      <TextEntry
        open={types}
        unanswered={ravo.unanswered}
        onClose={() => setTypes(false)}
        onSend={ravo.sendTextMessage}
      />
      {mealLog.camera && (
        <FoodCamera {...mealLog.camera} onClose={mealLog.onClose} onRecorded={mealLog.onRecorded} />
      )}
    </LinearGradient>
  );
}

/**
 * Both areas have `flex: 1` and share the height left over by the other rows. `minHeight: 0` lets
 * them shrink below their content on the web. `box-none` lets touches pass through the empty parts
 * of the control layer to the topics and buttons beneath it.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', height: 44, paddingHorizontal: 20, gap: Space.m },
  area: { flex: 1, minHeight: 0 },
  controls: StyleSheet.absoluteFill,
  open: { pointerEvents: 'box-none' },
  hidden: { opacity: 0 },
  askAgain: { alignSelf: 'flex-start', marginHorizontal: 10, marginBottom: 6 },
  label: {
    fontSize: 11,
    lineHeight: 16,
    letterSpacing: 2,
    paddingHorizontal: 20,
    marginBottom: 4,
    color: RavoColors.accent,
  },
});

import type { MealType } from '@/constants/meal-types';
import { kv } from '@/lib/kv';
import { NetToast } from '@/lib/net-toast';
import { onAppPhase } from '@/lib/platform/app-state';
import { permissions } from '@/lib/platform/permissions';
import { uuid } from '@/lib/platform/random';
import { type SpeechEnd, speechRecognizer } from '@/lib/platform/speech-recognizer';
import { createCountdown } from '@/lib/ravo/countdown';
import { listen, type Listening, type ListeningEvent } from '@/lib/ravo/listening';
import type { OpenQuestion, StoredSession } from '@/lib/ravo/stored-session';
import { createTalk, NEW_SESSION_SECONDS } from '@/lib/ravo/talk';
import { createTranscriptMail } from '@/lib/ravo/transcript-mail';
import { MICROPHONE_REFUSED, RECOGNITION_FAILED } from '@/lib/ravo/turn-texts';
import { createTurns } from '@/lib/ravo/turns';
import type { ChatMessage, RavoMessage, RavoOptions } from '@/lib/ravo/types';
import { listeningProblem } from '@/lib/speech/listening-problems';
import { syncOnlineVoices } from '@/lib/speech/online-voices';
import { deactivateAudioSession, forcePlaybackMode } from '@/lib/speech/session';
import { playSessionEndSound, playSilenceEndSound, playUserTurnSound } from '@/lib/speech/sounds';
import { stop } from '@/lib/speech/speaker';
import { createLatest } from '@/lib/utils/latest';
import { parseJson } from '@/lib/utils/json';
import { syncPrefToServer } from '@/lib/user-prefs';

const EXTENSION_SECONDS = 60;
const LONGEST_SECONDS = 600;
const USUAL_SILENCE_MS = 2000;

/** A conversation with Ravo, which listens and answers until the session's time is up */
export function createRavo(sessions: StoredSession) {
  const talk = createTalk();
  const { store, show } = talk;

  /** Whether the user talks instead of typing or using the card. The microphone then opens for the next answer. */
  let speaks = false;
  let microphone: Listening | null = null;
  /** Requests to listen, which may wait for the user's permission. Only the newest counts. */
  const requests = createLatest();

  /** Updates the stored copy of the conversation. Does nothing until the user has left it for the first time. */
  let keep = () => {};

  const clock = createCountdown((seconds) => {
    show({ sessionTimeLeft: seconds });
    // If an answer is being read aloud, the session ends after it.
    if (seconds === 0 && store.get().state !== 'speaking') expire();
  });
  const keepUntil = (expiresAt: number, openQuestion: () => OpenQuestion | undefined) => () =>
    sessions.persistSession({
      expiresAt,
      // A reply that is still arriving is left out, since its rest would be lost. Its question is asked again.
      messagesJson: JSON.stringify(store.get().messages.filter(({ streaming }) => !streaming)),
      chatHistoryJson: JSON.stringify(talk.history),
      ...turns.offers(),
      openQuestion: openQuestion(),
      sessionId: talk.sessionId,
    });
  const isOver = () => store.get().sessionActive && store.get().sessionTimeLeft === 0;
  const mail = createTranscriptMail(talk);

  function goIdle() {
    show({ state: 'idle' });
    void deactivateAudioSession();
    if (isOver()) expire();
  }

  function extendSession() {
    if (store.get().sessionActive) {
      clock.start(Math.min(clock.left() + EXTENSION_SECONDS, LONGEST_SECONDS));
      return;
    }
    talk.sessionId = uuid();
    show({ sessionActive: true });
    clock.start(NEW_SESSION_SECONDS);
  }

  function closeSession() {
    clock.stop();
    show({ sessionActive: false, sessionTimeLeft: NEW_SESSION_SECONDS });
  }

  function closeMicrophone() {
    requests.cancel();
    microphone?.cancel();
    microphone = null;
    show({ autoEndCountdown: 0 });
  }

  function openMicrophone() {
    closeMicrophone();
    show({ state: 'preparing', transcript: '', error: null });
    turns.prepare();
    const { silenceTimeout = USUAL_SILENCE_MS, autoEndTimeout = 0 } = talk.options;
    microphone = listen(
      { locale: talk.language(), silenceMs: silenceTimeout, autoEndMs: autoEndTimeout },
      onHearing,
    );
  }

  const tellProblem = (reason: SpeechEnd) => NetToast.warning(listeningProblem(reason, talk.language()));

  function onHearing(event: ListeningEvent) {
    if (event.kind === 'ready') {
      show({ state: 'listening' });
      void playUserTurnSound();
    }
    if (event.kind === 'heard') show({ transcript: event.text });
    if (event.kind === 'countdown') show({ autoEndCountdown: event.seconds });
    if (event.kind === 'debug') show({ whisperDebugLine: event.line });
    if (event.kind !== 'end') return;

    microphone = null;
    show({ autoEndCountdown: 0 });
    if (event.how === 'words') {
      void forcePlaybackMode();
      turns.answer(event.text);
      return;
    }
    goIdle();
    if (event.how === 'silence') void playSilenceEndSound();
    if (event.how === 'failed') {
      console.log('[VoiceAI] STT error:', event.message);
      if (event.reason !== 'failed') return tellProblem(event.reason);
      // A message without blanks is an error code, which means nothing to users.
      talk.showError(/\s/.test(event.message) ? event.message : RECOGNITION_FAILED[talk.language()]);
      NetToast.warning(talk.language() === 'en' ? 'Voice recognition failed' : '语音识别失败，请重试');
    }
  }

  async function hearAnswer() {
    const request = requests.begin();
    if (speaks && !isOver() && (await speechRecognizer.isAvailable())) {
      if (request.isCurrent()) openMicrophone();
    } else if (request.isCurrent()) goIdle();
  }

  const turns = createTurns(talk, {
    hearAnswer,
    rest: () => (talk.options.autoListen ? void hearAnswer() : goIdle()),
    hangUp() {
      closeSession();
      goIdle();
      void playSessionEndSound();
    },
    topUpSession() {
      if (store.get().sessionActive) clock.start(Math.max(clock.left(), NEW_SESSION_SECONDS));
    },
    storeAgain,
    confirm: (line) => sessions.confirm(line),
    giveBack: (offer) => sessions.giveBack(offer),
  });

  /** Updates the stored copy unless a newer screen has taken the conversation over. */
  function storeAgain() {
    if (sessions.confirm === confirm && sessions.consumeSession()?.sessionId === talk.sessionId) keep();
  }

  function confirm(line: string) {
    talk.tell('assistant', line);
    storeAgain();
  }

  async function startListening(): Promise<void> {
    const request = requests.begin();
    if (!(await speechRecognizer.isAvailable())) return tellProblem('unavailable');
    stop();
    const granted = (await permissions.request('microphone')) === 'granted';
    // A second tap or a typed message replaces this request.
    if (!request.isCurrent()) return;
    if (!granted) {
      talk.showError(MICROPHONE_REFUSED[talk.language()]);
      return tellProblem('denied');
    }
    extendSession();
    speaks = true;
    openMicrophone();
  }

  /** Stops listening and speaking, and ignores everything of the turn that still arrives. */
  function endTurn() {
    closeMicrophone();
    turns.drop();
  }

  function tellOfEnd() {
    if (talk.history.length > 0) talk.options.onSessionEnd?.([...talk.history]);
  }

  function endSession() {
    show({ sessionActive: false });
    goIdle();
    void playSessionEndSound();
    sessions.endSession();
  }

  function expire() {
    tellOfEnd();
    endTurn();
    endSession();
  }

  /** Continues the stored conversation if it has time left. */
  function restore() {
    const stored = sessions.consumeSession();
    const seconds = stored ? Math.floor((stored.expiresAt - Date.now()) / 1000) : 0;
    if (!stored || seconds <= 0) return;
    const messages = parseJson(stored.messagesJson);
    const history = parseJson(stored.chatHistoryJson);
    if (!Array.isArray(messages) || !Array.isArray(history)) {
      console.warn('[useRavo] restore session failed: no list');
      return;
    }
    talk.replaceLines(messages as RavoMessage[], history as ChatMessage[]);
    turns.offerAgain(stored);
    talk.sessionId = stored.sessionId;
    // The stored copy remains and has to follow all changes, or it would offer foods again that are recorded from now
    // on.
    keep = keepUntil(stored.expiresAt, turns.openQuestion);
    show({ sessionActive: true });
    clock.start(seconds);
    if (stored.openQuestion) turns.askAgain(stored.openQuestion);
    console.log(`[useRavo] restored session: ${messages.length} messages, ${seconds}s left`);
  }

  return {
    store,

    setOptions(options: RavoOptions): void {
      talk.options = options;
    },

    /** Call this once the screen is mounted. Returns a function to call when it unmounts. */
    start(): () => void {
      restore();
      sessions.confirm = confirm;
      sessions.giveBack = turns.giveBack;
      // Without this list no voice counts as able to stream, and replies are heard later.
      void syncOnlineVoices();
      const stopListening = onAppPhase((phase) => {
        // The system's dialog for the microphone permission also puts the app into the background. The state is still
        // idle then.
        if (phase !== 'background' || store.get().state === 'idle') return;
        endTurn();
        goIdle();
      });
      return () => {
        stopListening();
        endTurn();
        clock.stop();
        mail.stop();
        void deactivateAudioSession();
      };
    },

    operations: {
      startListening,

      /** Call this when the user begins to type, so that the texts about the user are loaded in time. */
      prepare: turns.prepare,

      /** Ends the utterance and answers it. */
      stopAndProcess: () => microphone?.finish(),

      /** Drops what was heard. A reply that still arrives is shown, but not read aloud. */
      cancelListening(): void {
        const listening = microphone !== null;
        closeMicrophone();
        speaks = false;
        turns.hush();
        if (!listening) return;
        show({ transcript: '' });
        goIdle();
      },

      /** Stops a reply and listens. Offers stay open, since the user may have heard enough to say yes. */
      async interrupt(): Promise<void> {
        turns.drop();
        goIdle();
        await startListening();
      },

      /** Ends the conversation for good. Its lines stay on the screen. */
      reset(): void {
        endTurn();
        turns.clearOffers();
        closeSession();
        talk.history = [];
        show({ transcript: '', error: null });
        goIdle();
      },

      renewSession(): void {
        if (store.get().sessionActive) extendSession();
      },

      /** Ends the conversation and clears it. */
      terminateSession(): void {
        tellOfEnd();
        endTurn();
        turns.clearOffers();
        talk.replaceLines();
        closeSession();
        show({ transcript: '', unanswered: '' });
        endSession();
      },

      confirmFood(mealType?: MealType): void {
        closeMicrophone();
        speaks = false;
        turns.confirmFood(mealType);
      },

      skipFood(): void {
        closeMicrophone();
        speaks = false;
        turns.skipFood();
      },

      toggleMute(): void {
        const isMuted = !store.get().isMuted;
        kv.set('ravo_muted', String(isMuted));
        syncPrefToServer('ravo_muted', isMuted);
        show({ isMuted });
        // The turn goes on as if the reply had been read to its end.
        if (isMuted) stop();
      },

      getChatHistory: (): ChatMessage[] => [...talk.history],

      /** Repeats the question that got no answer. */
      askAgain(): void {
        closeMicrophone();
        extendSession();
        turns.retry();
      },

      /** `byApp`: the app has written the text for the user, so nothing in it counts as an order or a new meal. */
      sendTextMessage(text: string, { byApp = false } = {}): void {
        const words = text.trim();
        if (!words) return;
        closeMicrophone();
        extendSession();
        speaks = false;
        show({ transcript: words });
        if (byApp) turns.discuss(words);
        else turns.answer(words);
      },

      /** Adds a line that is neither read aloud nor answered. */
      injectMessage: talk.tell,

      /** Stores the conversation, so that the user can return before its time is up. */
      persistForBackground(): void {
        if (!store.get().sessionActive || clock.left() <= 0) return;
        const openQuestion = turns.openQuestion();
        keep = keepUntil(Date.now() + Math.round(clock.left()) * 1000, () => openQuestion);
        keep();
      },

      sendTranscriptEmail: mail.send,
    },
  };
}

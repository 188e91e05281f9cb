import { guessMealTypeByTime } from '@/constants/meal-types';
import { kv } from '@/lib/kv';
import type { ChatMessage, RavoMessage, RavoOptions, RavoView } from '@/lib/ravo/types';
import { createStore } from '@/lib/utils/store';

export const NEW_SESSION_SECONDS = 300;
const ERROR_MS = 3000;

/** The state that all parts of a conversation share: what the screen shows, what was said, and the options */
export function createTalk() {
  const store = createStore<RavoView>({
    state: 'idle',
    transcript: '',
    whisperDebugLine: null,
    messages: [],
    error: null,
    unanswered: '',
    pendingFoodData: null,
    suggestedMealType: guessMealTypeByTime(),
    recordedFeedback: null,
    sessionTimeLeft: NEW_SESSION_SECONDS,
    sessionActive: false,
    isMuted: kv.get('ravo_muted') === 'true',
    autoEndCountdown: 0,
    transcriptCooldownLeft: 0,
  });
  const show = (part: Partial<RavoView>) => store.set((view) => ({ ...view, ...part }));
  let lastId = 0;
  let errorTimer: ReturnType<typeof setTimeout> | undefined;

  const talk = {
    store,
    show,
    /** The latest options from the screen */
    options: {} as RavoOptions,
    /**
     * The conversation as the AI gets it. It includes lines that are not shown, and replies only once they are
     * complete.
     */
    history: [] as ChatMessage[],
    sessionId: '',

    language: () => (talk.options.locale === 'en' ? 'en' : 'zh'),

    /** Shows a line and returns its id. */
    addMessage(role: RavoMessage['role'], content: string, streaming = false): number {
      const message = { id: ++lastId, role, content, streaming };
      const { messages } = store.get();
      // A new line goes before a reply that has no text yet.
      const isWaiting = (other: RavoMessage) => other.streaming && !other.content;
      const told = messages.filter((other) => !isWaiting(other));
      show({ messages: [...told, message, ...messages.filter(isWaiting)] });
      return message.id;
    },

    updateMessage(id: number, content: string, streaming: boolean): void {
      const changed = (message: RavoMessage) =>
        message.id === id ? { ...message, content, streaming } : message;
      show({ messages: store.get().messages.map(changed) });
    },

    /** Shows a line and adds it to the AI's history. */
    tell(role: RavoMessage['role'], content: string): void {
      talk.addMessage(role, content);
      talk.history.push({ role, content });
    },

    /** Ends replies that are still arriving. They keep the text that they have; empty ones are removed. */
    closeReplies(): void {
      const { messages } = store.get();
      if (!messages.some(({ streaming }) => streaming)) return;
      const kept = messages.filter(({ streaming, content }) => !streaming || content);
      show({ messages: kept.map((message) => ({ ...message, streaming: false })) });
    },

    /** Replaces the conversation with a stored one or, without arguments, with an empty one. */
    replaceLines(messages: readonly RavoMessage[] = [], history: ChatMessage[] = []): void {
      lastId = Math.max(0, ...messages.map(({ id }) => id));
      talk.history = history;
      show({ messages });
    },

    showError(error: string): void {
      clearTimeout(errorTimer);
      errorTimer = setTimeout(() => show({ error: null }), ERROR_MS);
      show({ error });
    },
  };
  return talk;
}

export type Talk = ReturnType<typeof createTalk>;

import { guessMealTypeByTime } from '@/constants/meal-types';
import { kv } from '@/lib/kv';
import type { ChatMessage, RavoMessage, RavoOptions, RavoView } from '@/lib/ravo/types';
import { createStore } from '@/lib/utils/store';

export const NEW_SESSION_SECONDS = 300;
const ERROR_MS = 3000;

/** What all parts of a conversation share: the screen, what was said, and whose it is. */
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
    /** The newest that the screen has given */
    options: {} as RavoOptions,
    /** What the AI gets to know. It holds lines that are not shown, and replies only once they are complete. */
    history: [] as ChatMessage[],
    sessionId: '',

    language: () => (talk.options.locale === 'en' ? 'en' : 'zh'),

    /** Shows a line and gives its id. */
    addMessage(role: RavoMessage['role'], content: string, streaming = false): number {
      const message = { id: ++lastId, role, content, streaming };
      const { messages } = store.get();
      // What the app has done comes before the reply that is still without a word.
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

    /** Shows a line and tells it to the AI. */
    tell(role: RavoMessage['role'], content: string): void {
      talk.addMessage(role, content);
      talk.history.push({ role, content });
    },

    /** Leaves a reply that is cut short as it stands; one without a word disappears. */
    closeReplies(): void {
      const { messages } = store.get();
      if (!messages.some(({ streaming }) => streaming)) return;
      const kept = messages.filter(({ streaming, content }) => !streaming || content);
      show({ messages: kept.map((message) => ({ ...message, streaming: false })) });
    },

    /** Takes over what was said earlier; nothing for a new conversation. */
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

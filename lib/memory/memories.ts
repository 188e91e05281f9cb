import { formatMemoryContext } from '@/lib/ai-context/memory-context';
import { outdateMemories } from '@/lib/ai-context/section-cache';
import { type ChatMessage, sendChatMessage } from '@/lib/ai-service/chat';
import { EXTRACTION_SYSTEM, extractionPrompt, factsIn, type MemoryCategory } from '@/lib/memory/extraction';
import {
  type AIMemory,
  deleteAIMemory,
  getAIMemories,
  insertAIMemory,
  type NewAIMemory,
} from '@/lib/records/memories';
import { createStore } from '@/lib/utils/store';

/** Limit for each user, including the app's own summary of profile and goal. */
export const MAX_MEMORIES = 30;
/** Conversations with fewer messages from the user are not searched for facts. */
const LEAST_MESSAGES = 3;

export interface MemoriesState {
  /** Newest first */
  memories: readonly AIMemory[];
  loading: boolean;
  /** Whether the last attempt to load them failed. */
  failed: boolean;
}

/** One screen's list of what the AI remembers about a user. Running calls are completed even if the screen closes. */
export function createMemories(userId: string | null | undefined) {
  const store = createStore<MemoriesState>({ memories: [], loading: Boolean(userId), failed: false });
  const show = (part: Partial<MemoriesState>) => store.set((state) => ({ ...state, ...part }));
  const held = () => store.get().memories;
  /** Whether `memories` matches the server. */
  let loaded = false;
  let extracting = false;

  async function load(silent = false): Promise<boolean> {
    if (!userId) return false;
    show({ loading: true });
    const result = await getAIMemories(userId, silent);
    loaded ||= result.success;
    show({ ...(result.success && { memories: result.data }), loading: false, failed: !result.success });
    return result.success;
  }

  async function insert(memory: NewAIMemory, silent = false): Promise<boolean> {
    if (!userId) return false;
    const result = await insertAIMemory(userId, memory, silent);
    outdateMemories();
    if (result.success) show({ memories: [result.data, ...held()] });
    return result.success;
  }

  async function extract(messages: readonly ChatMessage[], locale: string): Promise<void> {
    // Known facts would be stored again if the list were out of date.
    if (!userId || !(await load()) || held().length >= MAX_MEMORIES) return;
    const prompt = extractionPrompt(messages, held(), locale);
    const question: ChatMessage[] = [{ role: 'user', content: prompt }];
    const reply = await sendChatMessage(question, EXTRACTION_SYSTEM, userId, undefined, 'en', false, true);
    if (!reply.success || !reply.message) return console.log('[Memory] AI call failed:', reply.error);
    const facts = factsIn(reply.message, held(), MAX_MEMORIES - held().length);
    if (!facts) return console.log('[Memory] no list of facts:', reply.message.slice(0, 300));
    // Stored one after the other to keep the order of the reply.
    for (const fact of facts) await insert(fact);
    console.log('[Memory] facts found:', facts.length);
  }

  return {
    store,

    async loadMemories(): Promise<void> {
      await load();
    },

    /** Stores a memory that the user typed. Returns false if that failed, and the screen then shows a message. */
    async addMemory(content: string, content_display: string, category: MemoryCategory): Promise<boolean> {
      if (!loaded && !(await load(true))) return false;
      // An earlier attempt may have been stored although its response got lost.
      if (held().some((memory) => memory.content === content && memory.category === category)) return true;
      if (held().length >= MAX_MEMORIES) return false;
      loaded = await insert({ content, content_display, category, source: 'manual', confidence: 1 }, true);
      return loaded;
    },

    async removeMemory(id: AIMemory['id']): Promise<boolean> {
      const result = userId ? await deleteAIMemory(userId, id) : null;
      outdateMemories();
      if (!result?.success) return false;
      show({ memories: held().filter((memory) => memory.id !== id) });
      return true;
    },

    getMemoryContext: (): string => formatMemoryContext(held()),

    /** Stores the lasting facts of a finished conversation, even if the screen closes meanwhile. */
    async extractMemoriesFromSession(messages: readonly ChatMessage[], locale: string): Promise<void> {
      const said = messages.filter(({ role }) => role === 'user').length;
      if (extracting || said < LEAST_MESSAGES) return;
      extracting = true;
      await extract(messages, locale);
      extracting = false;
    },
  };
}

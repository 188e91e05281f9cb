import type { AppLocale } from '@/constants/i18n/locale';
import type { MealType } from '@/constants/meal-types';
import type { AIContextInput } from '@/lib/ai-context/builder';
import type { ChatMessage } from '@/lib/ai-service/chat';
import type { FoodData } from '@/lib/nutrition/food-record';

export type { ChatMessage };

/** A line on the screen. */
export interface RavoMessage {
  /** 1, 2, 3 … within a session */
  id: number;
  role: ChatMessage['role'];
  /** Of a reply that still arrives, the text so far */
  content: string;
  streaming: boolean;
}

export type RavoState =
  | 'idle'
  /** The microphone opens. */
  | 'preparing'
  | 'listening'
  /** A turn is being answered, or a meal stored. */
  | 'thinking'
  /** The answer is shown and, unless muted, read aloud. */
  | 'speaking';

/** What the screen shows. */
export interface RavoView {
  state: RavoState;
  /** What was heard of the user's words so far */
  transcript: string;
  /** For developers */
  whisperDebugLine: string | null;
  messages: readonly RavoMessage[];
  /** Disappears by itself */
  error: string | null;
  /** What the user said last, if no answer came. */
  unanswered: string;
  /** A food that waits for a yes or no */
  pendingFoodData: FoodData | null;
  suggestedMealType: MealType;
  /** The name of the food that was just recorded */
  recordedFeedback: string | null;
  /** In seconds */
  sessionTimeLeft: number;
  sessionActive: boolean;
  isMuted: boolean;
  /** Seconds until listening ends by itself; 0 when it does not */
  autoEndCountdown: number;
  /** Seconds until the transcript can be mailed again */
  transcriptCooldownLeft: number;
}

/** What the AI should know of the user. Without a text the app reads it itself. */
export type RavoContext = Pick<
  AIContextInput,
  'profileContext' | 'memoryContext' | 'nutritionContext' | 'healthContext'
>;

export interface RavoOptions extends RavoContext {
  userId?: string;
  userName?: string;
  locale?: AppLocale;
  /** The same texts as they are at each turn */
  getContext?: () => Promise<RavoContext>;
  /** Add to the day. Without them Ravo does so itself. */
  recordMeal?: (food: FoodData) => Promise<{ ok: true } | { ok: false; error: string }>;
  addWater?: (ml: number) => Promise<boolean> | boolean;
  /** Called after a record */
  reloadNutrition?: () => void;
  /** Listens again after each reply. */
  autoListen?: boolean;
  /** The pause that ends an utterance, in ms */
  silenceTimeout?: number;
  /** Listening ends after so many ms without words; 0 for never. */
  autoEndTimeout?: number;
  /** Gets all that was said in a session that has ended. */
  onSessionEnd?: (history: ChatMessage[]) => void;
}

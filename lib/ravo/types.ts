import type { AppLocale } from '@/constants/i18n/locale';
import type { MealType } from '@/constants/meal-types';
import type { AIContextInput } from '@/lib/ai-context/builder';
import type { ChatMessage } from '@/lib/ai-service/chat';
import type { FoodData } from '@/lib/nutrition/food-record';

export type { ChatMessage };

/** A line of the conversation as the screen shows it */
export interface RavoMessage {
  /** 1, 2, 3 … within a session */
  id: number;
  role: ChatMessage['role'];
  /** The text so far while a reply is still arriving */
  content: string;
  streaming: boolean;
}

export type RavoState =
  | 'idle'
  /** The microphone is being opened. */
  | 'preparing'
  | 'listening'
  /** The AI is answering, or a meal is being stored. */
  | 'thinking'
  /** The answer is shown and, unless muted, read aloud. */
  | 'speaking';

/** Everything that the Ravo screen shows */
export interface RavoView {
  state: RavoState;
  /** The user's words as recognised so far */
  transcript: string;
  /** The recogniser's volume and timing, shown only if a developer has switched that on */
  whisperDebugLine: string | null;
  messages: readonly RavoMessage[];
  /** Cleared automatically after a few seconds */
  error: string | null;
  /** The user's last words if they got no answer, else empty */
  unanswered: string;
  /** The food on the card, which waits for the user's yes or no */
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

/** Texts about the user for the AI's prompt. Ravo reads the missing ones itself. */
export type RavoContext = Pick<
  AIContextInput,
  'profileContext' | 'memoryContext' | 'nutritionContext' | 'healthContext'
>;

export interface RavoOptions extends RavoContext {
  userId?: string;
  userName?: string;
  locale?: AppLocale;
  /** Called at each turn for up-to-date texts, which replace the ones above */
  getContext?: () => Promise<RavoContext>;
  /** `recordMeal` and `addWater` add to the day's totals. Ravo does so itself when they are missing. */
  recordMeal?: (food: FoodData) => Promise<{ ok: true } | { ok: false; error: string }>;
  addWater?: (ml: number) => Promise<boolean> | boolean;
  /** Called after each attempt to record a meal or water */
  reloadNutrition?: () => void;
  /** Whether the microphone opens again after each reply */
  autoListen?: boolean;
  /** The pause that ends an utterance, in ms */
  silenceTimeout?: number;
  /** Milliseconds without words after which listening ends; 0 for never */
  autoEndTimeout?: number;
  /** Called with the whole conversation when a session has ended */
  onSessionEnd?: (history: ChatMessage[]) => void;
}

import type { AppLocale } from '@/constants/i18n/locale';
import { AIContextBuilder } from '@/lib/ai-context/builder';
import { withStaticMemory } from '@/lib/ai-context/goal-memory-text';
import { getSupplementRecommendation } from '@/lib/ai-service/chat';
import { isExplained } from '@/lib/ai-service/explained';
import { getSystemPrompt } from '@/lib/ai-system-prompt';
import { onUserCachesCleared } from '@/lib/auth/user-cache';
import { kv } from '@/lib/kv';
import { NetToast } from '@/lib/net-toast';
import { mayEatLess } from '@/lib/nutrition/eating-less';
import { getActiveGoal } from '@/lib/records/goal';
import { hiddenChat } from '@/lib/records/hidden-chat';
import { getSupplementIntakeSummary } from '@/lib/records/supplement-doses';
import { describePlan } from '@/lib/supplements/plan-text';
import { parseAIResponse, readReview, type SupplementReview } from '@/lib/supplements/review-text';
import { supplementsOf } from '@/lib/supplements/store';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { syncPrefToServer } from '@/lib/user-prefs';
import { parseJson, printable } from '@/lib/utils/json';
import { createLatest } from '@/lib/utils/latest';
import { createStore } from '@/lib/utils/store';

const KEY = 'supplement_ai_recommendation_v2';
/** The copy that comes back from the server after a sign-in. */
const BACKED_UP_KEY = 'supplement_ai_rec';

const loadAICache = () => readReview(parseJson(kv.get(KEY) ?? kv.get(BACKED_UP_KEY) ?? ''));

function saveAICache(text: string): void {
  kv.set(KEY, text);
  syncPrefToServer(BACKED_UP_KEY, text);
}

export interface ReviewRequest {
  locale: AppLocale;
  profile: ProfileRow | null;
  /** Today's health data. They are loaded from the server if undefined. */
  healthContext?: string;
}

const NO_REVIEW = {
  zh: '这次没有得到补充剂评价，请稍后重试。',
  en: 'No supplement review this time. Please try again later.',
};

/** Asks the AI for a review. Resolves to null if the supplements could not be loaded. */
async function ask(userId: string, { locale, profile, healthContext }: ReviewRequest) {
  const list = supplementsOf(userId);
  const [context, history, goal] = await Promise.all([
    new AIContextBuilder({ userId, locale, profile, healthContext }).build({ supplements: false }),
    getSupplementIntakeSummary(userId),
    getActiveGoal(userId),
    list.store.get().loaded || list.loadSupplements(),
  ]);
  const { supplements, loaded } = list.store.get();
  // The AI must not be told that the user takes nothing when the list could not be loaded.
  if (!loaded) return null;
  const { raw } = context;
  return getSupplementRecommendation({
    userId,
    suppList: describePlan(supplements, history),
    profileCtx: raw.profile || undefined,
    healthCtx: [raw.health, raw.healthTrend].filter(Boolean).join('\n') || undefined,
    memoryCtx: withStaticMemory(raw.memory, profile, goal.data) || undefined,
    nutritionCtx: raw.nutrition || undefined,
    nutritionTrendCtx: raw.trend || undefined,
    mealLog: raw.meals || undefined,
    goalGap: (mayEatLess(profile, new Date()) && goal.data?.daily_deficit) || undefined,
    locale,
    systemPrompt: getSystemPrompt('supplement', locale) ?? undefined,
  });
}

/** Adds the review to the chat as hidden messages, so that the AI remembers what it has said. */
function keepInConversation(userId: string, message: string, locale: AppLocale): void {
  const chat = hiddenChat(userId);
  void chat.ask(locale === 'zh' ? '获取 AI 补充剂建议' : 'Get AI supplement recommendations');
  void chat.answer(message);
}

interface ReviewState {
  review: SupplementReview | null;
  /** When the running request began. Null if none is running. */
  askedAt: number | null;
}

function createReview(userId: string) {
  const store = createStore<ReviewState>({ review: userId ? loadAICache() : null, askedAt: null });
  const runs = createLatest();

  return {
    store,
    cancel: runs.cancel,

    /** Loads the stored review again. After a sign-in it is restored a little later than the user. */
    lookAgain(): void {
      if (userId) store.set((state) => (state.review ? state : { ...state, review: loadAICache() }));
    },

    /**
     * Asks the AI for a new review, which may take two minutes. One request runs at a time. If it fails, the last
     * review stays and the user is told.
     */
    async refresh(request: ReviewRequest): Promise<void> {
      if (!userId || store.get().askedAt !== null) return;
      const run = runs.begin();
      store.set((state) => ({ ...state, askedAt: Date.now() }));
      const reply = await ask(userId, request).catch((error: unknown) => {
        console.warn('[supplement review]', error);
        return null;
      });
      // The user may have signed out meanwhile.
      if (!run.isCurrent()) return;
      const message = reply?.success ? printable(reply.message) : '';
      const answer = parseAIResponse(message);
      const review = readReview(answer);
      if (review && (review.summary || review.status || review.recommendations.length > 0)) {
        store.set({ review, askedAt: null });
        saveAICache(JSON.stringify(answer));
        keepInConversation(userId, message, request.locale);
        return;
      }
      store.set((state) => ({ ...state, askedAt: null }));
      if (!reply || !isExplained(reply))
        NetToast.error((reply?.model_busy && reply.error) || NO_REVIEW[request.locale]);
    },
  };
}

let last = { userId: '', unit: createReview('') };

/** The review of a user. All views share it, and a running request goes on when the page is closed. */
export function reviewOf(userId: string) {
  if (last.userId !== userId) {
    last.unit.cancel();
    last = { userId, unit: createReview(userId) };
  }
  return last.unit;
}

onUserCachesCleared(() => void reviewOf(''));

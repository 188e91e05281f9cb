/** The calls to the AI together with the user's records, since most callers need both. */
export { STATIC_COND_LABEL } from '@/constants/profile-labels';
export { syncStaticMemory } from '@/lib/ai-context/goal-memory';
export { buildStaticMemoryDisplay } from '@/lib/ai-context/goal-memory-text';
export { getRecentMealsContext } from '@/lib/ai-context/recent-meals';
export { getLocalDateString } from '@/lib/dates/local-date';
export { authBearer, getUserAccessToken, setAiServiceAccessToken } from '@/lib/http/access-token';
export { getHeaders } from '@/lib/http/table';
export * from '@/lib/records/activity';
export * from '@/lib/records/chat-history';
export * from '@/lib/records/evaluation-cache';
export { type ActiveGoal, getActiveGoal, getProfileForContext } from '@/lib/records/goal';
export {
  type ChangeOutcome,
  changeTodayNutrition,
  createTodayNutrition,
  type DailyInputHistoryRow,
  type DailyInputRow,
  getTodayNutrition,
  syncDailyInputFromMeals,
  updateTodayNutrition,
} from '@/lib/records/ledger';
export * from '@/lib/records/ledger-history';
export * from '@/lib/records/meals';
export * from '@/lib/records/memories';
export * from '@/lib/records/supplement-doses';

export * from './chat';
export * from './evaluation';
export * from './images';
export { ensureAccessToken } from './session';
export * from './stream';
export * from './supplement-label';
export { getModelBusyMessage, isModelBusy, withModelBusyRetry } from './transport';

/** The calls to the AI together with the user's records, since most callers need both. */
export { syncStaticMemory } from '@/lib/ai-context/goal-memory';
export { getRecentMealsContext } from '@/lib/ai-context/recent-meals';
export { authBearer, getUserAccessToken, setAiServiceAccessToken } from '@/lib/http/access-token';
export * from '@/lib/records/activity';
export * from '@/lib/records/chat-history';
export * from '@/lib/records/evaluation-cache';
export { getActiveGoal } from '@/lib/records/goal';
export {
  createTodayNutrition,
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
export { withModelBusyRetry } from './transport';

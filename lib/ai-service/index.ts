export { STATIC_COND_LABEL } from '@/constants/profile-labels';
export { authBearer, getUserAccessToken, setAiServiceAccessToken } from '@/lib/access-token';
export { getLocalDateString } from '@/lib/local-date';

export * from './chat';
export * from './chat-history';
export * from './evaluation';
export { type ActiveGoal, getActiveGoal, getProfileForContext } from './goal';
export { syncStaticMemory } from './goal-memory';
export { buildStaticMemoryDisplay } from './goal-memory-text';
export * from './images';
export {
  type ChangeOutcome,
  changeTodayNutrition,
  createTodayNutrition,
  type DailyInputHistoryRow,
  type DailyInputRow,
  getTodayNutrition,
  syncDailyInputFromMeals,
  updateTodayNutrition,
} from './ledger';
export * from './ledger-history';
export * from './meals';
export * from './memories';
export * from './output';
export { getRecentMealsContext } from './recent-meals';
export { ensureAccessToken } from './session';
export * from './stream';
export * from './supplement-label';
export * from './supplements';
export { getHeaders, getModelBusyMessage, isModelBusy, withModelBusyRetry } from './transport';

/*
 * Builds the registry of AI functions from one backend, which all four handlers share; the keys
 * are the names under which they are registered.
 */
import type { Registry } from '../../contract';
import { chat } from './requests/chat';
import { dailyEvaluation } from './requests/daily-evaluation';
import { ravoSummaryEmail } from './requests/ravo-summary-email';
import { supplementRecommendation } from './requests/supplement-recommendation';

export const aiFunctions: Registry = (backend) => ({
  chat: chat(backend),
  'daily-evaluation': dailyEvaluation(backend),
  'supplement-recommendation': supplementRecommendation(backend),
  'ravo-summary-email': ravoSummaryEmail(backend),
});

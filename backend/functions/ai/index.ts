import type { Registry } from '../../contract';
import { chat } from './chat';
import { dailyEvaluation } from './daily-evaluation';
import { ravoSummaryEmail } from './ravo-summary-email';
import { supplementRecommendation } from './supplement-recommendation';

export const aiFunctions: Registry = (backend) => ({
  chat: chat(backend),
  'daily-evaluation': dailyEvaluation(backend),
  'supplement-recommendation': supplementRecommendation(backend),
  'ravo-summary-email': ravoSummaryEmail(backend),
});

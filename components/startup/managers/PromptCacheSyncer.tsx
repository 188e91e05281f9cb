import { useEffect, useRef } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { initPromptCache } from '@/lib/ai-system-prompt';
import { loadNutritionRules } from '@/lib/nutrition/rules-refresh';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';

/** Loads the server's rules for nutrition targets and its AI prompts. A failure leaves the old ones in use. */
export function PromptCacheSyncer() {
  const userId = useAuthContext().user?.id;
  const warmed = useRef(false);
  useEffect(() => scheduleStartupTask(loadNutritionRules, 'nutrition-rules'), []);
  useEffect(() => {
    if (!userId || warmed.current) return;
    warmed.current = true;
    scheduleStartupTask(initPromptCache, 'prompts');
  }, [userId]);
  return null;
}

import { useEffect, useRef } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { initPromptCache } from '@/lib/ai-system-prompt';
import { loadNutritionRules } from '@/lib/nutrition/rules-refresh';

/** Brings the server's rules for targets and its prompts for the AI to the phone. Both keep what they have on failure. */
export function PromptCacheSyncer() {
  const userId = useAuthContext().user?.id;
  const warmed = useRef(false);
  useEffect(() => void loadNutritionRules(), []);
  useEffect(() => {
    if (!userId || warmed.current) return;
    warmed.current = true;
    void initPromptCache();
  }, [userId]);
  return null;
}

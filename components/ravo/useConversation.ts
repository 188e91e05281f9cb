import { useEffect, useState } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { useDay } from '@/hooks/useDay';
import { useExercise } from '@/hooks/useExercise';
import { useMemory } from '@/hooks/useMemory';
import { useRavo } from '@/hooks/useRavo';
import { useLanguage } from '@/hooks/useTexts';
import { buildStaticMemoryContent } from '@/lib/ai-context/goal-memory-text';
import { buildProfileContext } from '@/lib/ai-context/profile-context';
import { readVoiceSettings } from '@/lib/ravo/voice-settings';

/** The conversation of the signed-in user, with everything that Ravo should know about them. */
export function useConversation() {
  const { user, profile } = useAuthContext();
  const locale = useLanguage();
  const { day, row: today } = useDay(user?.id);
  const memory = useMemory(user?.id);
  const health = useExercise(user?.id, profile, today?.intake_calories_current ?? 0);
  const [settings] = useState(readVoiceSettings);
  useEffect(() => void day.load(), [day]);
  // Illnesses and allergies are stored as memories with the source "goal". Until these are stored and loaded, the
  // profile supplies them.
  const isRemembered = memory.memories.some(({ source }) => source === 'goal');
  const untold = profile && !isRemembered ? buildStaticMemoryContent(profile, null) : '';

  const ravo = useRavo({
    userId: user?.id,
    userName: profile?.full_name ?? undefined,
    locale,
    // Called for each turn. Today's meals are read first if they have not been loaded yet.
    getContext: async () => ({
      profileContext: [buildProfileContext(profile), untold].filter(Boolean).join('\n') || undefined,
      memoryContext: memory.getMemoryContext() || undefined,
      nutritionContext: (await day.readNutritionContext()) || undefined,
      healthContext: health.outputData ? health.healthContext : undefined,
    }),
    ...settings,
    onSessionEnd: (history) => void memory.extractMemoriesFromSession(history, locale),
  });
  return {
    ravo,
    locale,
    user,
    memory,
    known: { profile, memories: memory.memories, today, output: health.outputData },
  };
}

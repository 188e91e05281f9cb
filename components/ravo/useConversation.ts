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

/** The conversation of the signed-in user, with all that Ravo should know of them. */
export function useConversation() {
  const { user, profile } = useAuthContext();
  const locale = useLanguage();
  const { day, row: today } = useDay(user?.id);
  const memory = useMemory(user?.id);
  const health = useExercise(user?.id, profile, today?.intake_calories_current ?? 0);
  const [settings] = useState(readVoiceSettings);
  useEffect(() => void day.load(), [day]);
  // Until the app's own memory of them is stored and read, the profile tells of illnesses and allergies.
  const isRemembered = memory.memories.some(({ source }) => source === 'goal');
  const untold = profile && !isRemembered ? buildStaticMemoryContent(profile, null) : '';

  const ravo = useRavo({
    userId: user?.id,
    userName: profile?.full_name ?? undefined,
    locale,
    // What is not there yet is read for the turn.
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

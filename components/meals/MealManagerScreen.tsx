import { useLocalSearchParams } from 'expo-router';

import { TodayMeal } from '@/components/meals/TodayMeal';
import { useAuthContext } from '@/hooks/useAuth';

/** Today's meals as a page. `?highlight=42` in the address points out the meal with this id. */
export function MealManagerScreen() {
  const userId = useAuthContext().user?.id;
  const { highlight } = useLocalSearchParams<{ highlight?: string }>();
  const highlightId = parseInt(highlight ?? '', 10);
  if (!userId) return null;
  return <TodayMeal key={userId} userId={userId} highlightId={highlightId || null} />;
}

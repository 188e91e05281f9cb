import { useLocalSearchParams } from 'expo-router';

import { TodayMeal } from '@/components/meals/TodayMeal';
import { useAuthContext } from '@/hooks/useAuth';

/** Today's meals as a page. The address can name one that the page is opened for: `?highlight=42`. */
export function MealManagerScreen() {
  const userId = useAuthContext().user?.id;
  const { highlight } = useLocalSearchParams<{ highlight?: string }>();
  const highlightId = parseInt(highlight ?? '', 10);
  if (!userId) return null;
  return <TodayMeal key={userId} userId={userId} highlightId={highlightId || null} />;
}

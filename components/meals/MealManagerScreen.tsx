import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function MealManagerScreen() {
  return <EmptyScreen zh="今日饮食" en="Today’s meals" />;
}

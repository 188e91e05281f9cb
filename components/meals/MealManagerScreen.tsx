import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function MealManagerScreen() {
  return <EmptyScreen title="Today’s meals" />;
}

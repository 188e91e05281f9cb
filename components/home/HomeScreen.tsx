import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function HomeScreen() {
  return <EmptyScreen zh="首页" en="Home" />;
}

import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function HomeScreen() {
  return <EmptyScreen title="Home" />;
}

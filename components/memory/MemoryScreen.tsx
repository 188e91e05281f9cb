import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function MemoryScreen() {
  return <EmptyScreen title="Memory" />;
}

import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function MemoryScreen() {
  return <EmptyScreen zh="AI 记忆" en="AI memory" />;
}

import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function JoggingPage() {
  return <EmptyScreen zh="原地超慢跑" en="Slow Jogging" />;
}

import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function JoggingPage() {
  return <EmptyScreen title="Slow jogging" />;
}

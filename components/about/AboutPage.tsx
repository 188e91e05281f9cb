import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function AboutPage() {
  return <EmptyScreen title="About" />;
}

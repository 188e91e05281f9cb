import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function SupplementsPage() {
  return <EmptyScreen title="Supplements" />;
}

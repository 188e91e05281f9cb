import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function WaterPage() {
  return <EmptyScreen title="Water" />;
}

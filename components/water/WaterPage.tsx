import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function WaterPage() {
  return <EmptyScreen zh="饮水" en="Water" />;
}

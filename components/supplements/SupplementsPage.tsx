import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function SupplementsPage() {
  return <EmptyScreen zh="补充剂" en="Supplements" />;
}

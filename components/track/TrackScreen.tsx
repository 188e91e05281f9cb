import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function TrackScreen() {
  return <EmptyScreen title="Track" />;
}

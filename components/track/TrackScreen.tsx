import { ComplementFAB } from '@/components/home/ComplementFAB';
import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function TrackScreen() {
  return (
    <>
      <EmptyScreen zh="追踪" en="Track" />
      <ComplementFAB />
    </>
  );
}

import { ComplementFAB } from '@/components/home/ComplementFAB';
import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function UniversityScreen() {
  return (
    <>
      <EmptyScreen zh="学习" en="Learn" />
      <ComplementFAB />
    </>
  );
}

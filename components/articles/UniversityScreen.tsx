import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function UniversityScreen() {
  return <EmptyScreen title="Learn" />;
}

import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function ProfileScreen() {
  return <EmptyScreen title="Profile" />;
}

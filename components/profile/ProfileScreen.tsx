import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function ProfileScreen() {
  return <EmptyScreen zh="我的" en="Profile" />;
}

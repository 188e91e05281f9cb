import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function DeleteAccountScreen() {
  return <EmptyScreen zh="注销账号" en="Delete account" />;
}

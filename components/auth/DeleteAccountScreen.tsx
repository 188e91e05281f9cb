import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function DeleteAccountScreen() {
  return <EmptyScreen title="Delete account" />;
}

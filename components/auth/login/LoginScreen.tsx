import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function LoginScreen() {
  return <EmptyScreen title="Sign in" />;
}

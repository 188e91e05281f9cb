import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function LoginScreen() {
  return <EmptyScreen zh="登录" en="Sign in" />;
}

import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function OnboardingScreen() {
  return <EmptyScreen title="Welcome" />;
}

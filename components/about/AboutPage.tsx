import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function AboutPage() {
  return <EmptyScreen zh="关于" en="About" />;
}

import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function SupplementReminderPage() {
  return <EmptyScreen title="Supplements" />;
}

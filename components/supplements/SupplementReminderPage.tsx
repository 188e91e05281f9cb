import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function SupplementReminderPage() {
  return <EmptyScreen zh="补充剂打卡" en="Supplement check-in" />;
}

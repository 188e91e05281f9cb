import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function ReminderSettingsScreen() {
  return <EmptyScreen zh="提醒设置" en="Reminders" />;
}

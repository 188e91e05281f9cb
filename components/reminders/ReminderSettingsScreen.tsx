import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function ReminderSettingsScreen() {
  return <EmptyScreen title="Reminders" />;
}

export { ReminderSettingsScreen as default } from '@/components/reminders/ReminderSettingsScreen';

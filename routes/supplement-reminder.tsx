export { SupplementReminderPage as default } from '@/components/supplements/SupplementReminderPage';

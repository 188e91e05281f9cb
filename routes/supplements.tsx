export { SupplementsPage as default } from '@/components/supplements/SupplementsPage';

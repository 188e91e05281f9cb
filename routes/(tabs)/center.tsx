export { CenterPlaceholder as default } from '@/components/tabs/CenterPlaceholder';

export { WaterPage as default } from '@/components/water/WaterPage';

export { AboutPage as default } from '@/components/about/AboutPage';

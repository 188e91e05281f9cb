export { RootLayout as default } from '@/components/startup/RootLayout';

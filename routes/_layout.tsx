export { AppFailed as ErrorBoundary } from '@/components/startup/PageBoundary';
export { RootLayout as default } from '@/components/startup/RootLayout';

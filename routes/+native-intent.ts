export { routeOfLink as redirectSystemPath } from '@/lib/startup/pending-target';

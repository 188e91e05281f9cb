export { routeOfSystemLink as redirectSystemPath } from '@/lib/startup/errand';

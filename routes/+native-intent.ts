export { redirectSystemPath } from '@/lib/app-intents';

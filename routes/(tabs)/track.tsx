/*
 * Gives lazyPage a loader that imports the screen's module on demand.
 */
import { lazyPage } from '@/components/startup/lazyPage';

export default lazyPage(async () => (await import('@/components/track/TrackScreen')).TrackScreen);

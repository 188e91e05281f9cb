import type { App } from '../app';
import { quiet, type NativeModule } from './module';

/** Native modules of packages by others. */
export const otherPackages = (app: App): Record<string, NativeModule> => ({
  WorkletsModule: { installTurboModule: () => app.worklets.install() },
  ReanimatedModule: { installTurboModule: () => app.worklets.installReanimated() },
  // Nobody drags here, and buttons hear plain touches.
  RNGestureHandlerModule: quiet({ install: () => true }),
  // Health Connect is there and the app has no permission yet.
  HealthConnect: {
    getSdkStatus: async () => 3,
    initialize: async () => true,
    getGrantedPermissions: async () => [],
  },
  RNSModule: {},
  RNSVGRenderableModule: {},
  RNSVGSvgViewModule: {},
  RNCWebViewModule: {},
  RNViewShot: {},
  RNGoogleSignin: { getConstants: () => ({}) },
});

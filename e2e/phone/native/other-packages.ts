import type { App } from '../app';
import { silent, type NativeModule } from './module';

/** Native modules of packages by others. */
export const otherPackages = (app: App): Record<string, NativeModule> => ({
  WorkletsModule: { installTurboModule: () => app.worklets.install() },
  ReanimatedModule: { installTurboModule: () => app.worklets.installReanimated() },
  RNGestureHandlerModule: {
    install: () => true,
    // Nobody drags here, and buttons hear plain touches.
    ...silent(
      'createGestureHandler attachGestureHandler updateGestureHandler dropGestureHandler flushOperations',
    ),
  },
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

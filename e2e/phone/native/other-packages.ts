import type { App } from '../app';
import { quiet, type NativeModule } from './module';

/** The native modules of third-party packages. */
export const otherPackages = (app: App): Record<string, NativeModule> => ({
  WorkletsModule: { installTurboModule: () => app.worklets.install() },
  ReanimatedModule: { installTurboModule: () => app.worklets.installReanimated() },
  // Gestures are left out: no journey drags, and buttons react to plain touches.
  RNGestureHandlerModule: quiet({ install: () => true }),
  // Health Connect is installed, and the app has no permission for it yet.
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

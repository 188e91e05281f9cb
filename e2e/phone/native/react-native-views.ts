/*
 * Supplies the measurements of the window and stands in for native animations, which here are only
 * timers with a callback. Starting one stores its timer under the caller's id, and both the timer
 * and a stop lead to the same ending function. Measuring views is left to the app's tree.
 */
import type { App, Timer } from '../app';
import { INSETS, SCREEN } from '../views/screen';
import { ShadowNode } from '../views/tree';
import { quiet, type NativeModule } from './module';

const USUAL_DURATION_MS = 300;
const FRAME_MS = 16;

interface Animation {
  timer: Timer;
  end: (result: { finished: boolean; value: number }) => void;
}

/** React Native's modules that deal with the window and its views. */
export function reactNativeViews(app: App): Record<string, NativeModule> {
  const { width, height, scale, fontScale } = SCREEN;
  // Android counts 160 dots per inch at scale 1, so a scale of 2, for example, would give 320.
  const pixels = { width: width * scale, height: height * scale, scale, fontScale, densityDpi: 160 * scale };
  const frame = { x: 0, y: 0, width, height };

  // React Native's own animations draw no frames here. They only end after the time that they would take.
  const animations = new Map<number, Animation>();
  // The entry is removed before its callback runs, so an animation ends at most once. For an id
  // that is unknown or already ended, nothing is called.
  const endAnimation = (id: number, finished: boolean, value = 0) => {
    const animation = animations.get(id);
    animations.delete(id);
    animation?.end(app.main.copy({ finished, value }));
  };

  return {
    DeviceInfo: {
      getConstants: () => ({
        Dimensions: {
          window: SCREEN,
          screen: SCREEN,
          windowPhysicalPixels: pixels,
          screenPhysicalPixels: pixels,
        },
        isEdgeToEdge: true,
      }),
    },
    StatusBarManager: quiet({
      getConstants: () => ({ HEIGHT: INSETS.top, DEFAULT_BACKGROUND_COLOR: 0 }),
    }),
    RNCSafeAreaContext: { getConstants: () => ({ initialWindowMetrics: { insets: INSETS, frame } }) },
    ImageLoader: {},

    NativeAnimatedModule: quiet({
      startAnimatingNode(
        id: number,
        _node: number,
        config: { frames?: number[]; toValue?: number },
        end: Animation['end'],
      ) {
        // With 30 frames, the end comes after 30 * 16 = 480 ms. Animations without a list of
        // frames, such as springs, take the usual duration.
        const duration = config.frames ? config.frames.length * FRAME_MS : USUAL_DURATION_MS;
        const timer = app.later('an animation', duration, () => endAnimation(id, true, config.toValue));
        animations.set(id, { timer, end });
      },
      stopAnimation(id: number) {
        // The pending end is cancelled first, or it could still report the animation as finished.
        // The callback then runs from a timer of its own, not inside this call.
        app.cancel(animations.get(id)?.timer);
        app.later('an animation', 0, () => endAnimation(id, false));
      },
      getValue: (_node: number, answer: (value: number) => void) =>
        void app.later('a value', 0, () => answer(0)),
      // Without this function, React Native calls the others one by one.
      queueAndExecuteBatchedOperations: undefined,
    }),

    NativeDOMCxx: {
      ...app.tree.measuring,
      // The root has no instance, only the tag by which React Native knows the surface.
      linkRootNode: (tag: number) =>
        app.tree.hold(new ShadowNode({ tag, name: 'RootView', instance: null }, {})),
    },
  };
}

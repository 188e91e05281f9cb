import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';

import { Backdrop, Overlay } from '@/components/ui/Overlay';
import { SheetContext } from '@/components/ui/sheet-lists';
import { usePresence } from '@/hooks/usePresence';
import { useColors } from '@/hooks/useTheme';
import { swallowClick } from '@/lib/platform/drag';
import { inertProps } from '@/lib/platform/inert';
import { onKeyboardHeight } from '@/lib/platform/keyboard';

export {
  BottomSheetFlatList,
  BottomSheetScrollView,
  BottomSheetSectionList,
} from '@/components/ui/sheet-lists';

const OPEN_MS = 280;
const CLOSE_MS = 200;
/**
 * A drag closes the sheet if it ends further down than this (points) or faster than `FLING_SPEED` (points per second).
 */
const CLOSE_THRESHOLD = 90;
const FLING_SPEED = 600;

interface Props {
  visible: boolean;
  /** Called after the user has closed the sheet and it has slid out. Without this callback the user cannot close it. */
  onClose?: () => void;
  children: ReactNode;
  /** Announced by screen readers when the sheet opens. */
  label?: string;
  dimOpacity?: number;
  enableDrag?: boolean;
  fullHeight?: boolean;
  avoidKeyboard?: boolean;
}

/**
 * The sheet that slides in from the bottom edge. Its children draw their own background and rounded top, and end above
 * the system's bar.
 */
export function BottomSheet(props: Props) {
  // Nothing is rendered until the sheet first opens, since starting the gesture library would delay the app's first
  // frame.
  const [opened, setOpened] = useState(props.visible);
  if (props.visible && !opened) setOpened(true);
  return opened && <Sheet {...props} />;
}

function Sheet({
  visible,
  onClose,
  children,
  label,
  dimOpacity = 0.45,
  enableDrag = true,
  fullHeight = false,
  avoidKeyboard = false,
}: Props) {
  const { height: screen } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const { background } = useColors();

  const { drawn, gone } = usePresence(visible);

  const translateY = useSharedValue(screen);
  const open = useSharedValue(false);
  const dragStart = useSharedValue(0);
  const dragging = useSharedValue(false);
  const atTop = useSharedValue(true);
  const startedAtTop = useSharedValue(true);
  const lift = useSharedValue(0);

  const slideOut = (then: () => void) =>
    translateY.set(
      withTiming(screen, { duration: CLOSE_MS }, (finished) => {
        'worklet';
        if (finished) scheduleOnRN(then);
      }),
    );

  const closedByUser = () => {
    // Two quick presses on a slow phone can slide the sheet out twice. `gone()` is true only for the first.
    if (gone()) onClose?.();
  };
  const close = () => {
    // If `visible` is false, the parent has closed the sheet already and may be showing something else by now.
    if (visible && onClose) slideOut(closedByUser);
  };

  // An effect event, so that rotating the phone or resizing the window does not start the animation again.
  const followVisible = useEffectEvent(() => {
    if (visible) {
      open.set(true);
      atTop.set(true);
      translateY.set(withTiming(0, { duration: OPEN_MS }));
    } else if (drawn) {
      // Ends a drag that is still going on. The finger would otherwise keep the sheet open for good.
      open.set(false);
      dragging.set(false);
      slideOut(gone);
    }
  });
  useEffect(() => followVisible(), [visible]);

  useEffect(() => {
    if (!avoidKeyboard) return;
    return onKeyboardHeight((height) => lift.set(withTiming(height, { duration: 180 })));
  }, [avoidKeyboard, lift]);

  const pan = Gesture.Pan()
    .enabled(enableDrag && onClose !== undefined)
    .activeOffsetY(12)
    .failOffsetY(-10)
    .failOffsetX([-10, 10])
    .onStart(() => {
      'worklet';
      dragStart.set(translateY.get());
      dragging.set(false);
      startedAtTop.set(atTop.get());
    })
    .onUpdate((event) => {
      'worklet';
      const pulled = open.get() && startedAtTop.get() && atTop.get() && event.translationY > 0;
      if (pulled) dragging.set(true);
      if (dragging.get()) translateY.set(Math.max(0, dragStart.get() + event.translationY));
    })
    .onEnd((event) => {
      'worklet';
      if (!dragging.get()) return;
      dragging.set(false);
      scheduleOnRN(swallowClick);
      const offset = translateY.get();
      if (offset > CLOSE_THRESHOLD || (event.velocityY > FLING_SPEED && offset > 5)) scheduleOnRN(close);
      else translateY.set(withSpring(0, { mass: 1, damping: 20, stiffness: 220 }));
    });

  const dim = useAnimatedStyle(() => ({
    opacity: interpolate(translateY.get(), [0, screen], [1, 0], Extrapolation.CLAMP),
  }));
  const place = useAnimatedStyle(() => ({ transform: [{ translateY: translateY.get() - lift.get() }] }));

  return (
    <Overlay visible={drawn} onClose={close} label={label}>
      <Animated.View
        pointerEvents="none"
        style={[StyleSheet.absoluteFill, { backgroundColor: `rgba(0,0,0,${dimOpacity})` }, dim]}
      />
      <Backdrop onPress={close} />
      {/* A sheet that is sliding out takes no more presses. */}
      <View {...(!visible && inertProps)} style={[styles.bottom, visible && styles.open]}>
        <GestureDetector gesture={pan}>
          <Animated.View
            style={[
              styles.sheet,
              { marginBottom: bottom, maxHeight: screen - bottom },
              fullHeight && { height: screen - bottom },
              place,
            ]}
          >
            <SheetContext value={{ pan, atTop }}>{children}</SheetContext>
            <View style={[styles.behindSystemBar, { height: bottom + 1, backgroundColor: background }]} />
          </Animated.View>
        </GestureDetector>
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  bottom: { flex: 1, justifyContent: 'flex-end' },
  open: { pointerEvents: 'box-none' },
  sheet: { width: '100%', maxWidth: 640, alignSelf: 'center' },
  // Overlaps the sheet by one point, so that rounding leaves no gap.
  behindSystemBar: { position: 'absolute', top: '100%', left: 0, right: 0, marginTop: -1 },
});

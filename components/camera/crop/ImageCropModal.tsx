/*
 * Lets the user place a photo behind a fixed square and turns that placement into a crop area.
 * Scale and offset live in shared values that the gestures change on the UI thread, so dragging
 * does not wait for React to render. The same three values feed the photo's transform, the warning
 * bars at uncovered sides and, on confirmation, the crop itself. The editing is left to
 * `onConfirm`, and its answer decides whether the controls come back.
 */
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withSpring,
  type SharedValue,
} from 'react-native-reanimated';

import { BottomBar } from '@/components/camera/BottomBar';
import { CameraTipRotator } from '@/components/camera/CameraTipRotator';
import { CaptureButton } from '@/components/camera/CaptureButton';
import {
  cropAreaOf,
  fittedTo,
  heldAt,
  isFilled,
  layoutOf,
  scaleLimits,
  uncovered,
} from '@/components/camera/crop/crop-place';
import { CameraColors } from '@/components/camera/look';
import { texts } from '@/components/camera/texts';
import { RoundButton, TopBar } from '@/components/camera/TopBar';
import { CROP_TIP_GAP } from '@/components/camera/photo-room';
import { useCropRoom } from '@/components/camera/usePhotoRoom';
import { Viewfinder } from '@/components/camera/Viewfinder';
import { FitText } from '@/components/ui/FitText';
import { Icon } from '@/components/ui/Icon';
import { Overlay } from '@/components/ui/Overlay';
import type { Square } from '@/constants/camera-layout';
import { fade } from '@/constants/theme';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useTexts } from '@/hooks/useTexts';
import { AlwaysDark } from '@/hooks/useTheme';
import { NetToast } from '@/lib/net-toast';
import { haptic } from '@/lib/platform/haptics';
import type { CropArea, Picture } from '@/lib/platform/picture-editing';

/**
 * These values are slightly underdamped (a damping ratio of about 0.75), so the photo overshoots a
 * little before it settles.
 */
const SPRING = { damping: 20, stiffness: 220, mass: 0.8 };

interface Props {
  photo: Picture;
  /** Resolves to false when the photo could not be cropped. The user can then adjust it again. */
  onConfirm: (crop: CropArea, frame: Square) => Promise<boolean>;
  onClose: () => void;
}

/** A screen where the user moves and zooms a photo until the food is inside the square. */
export function ImageCropModal(props: Props) {
  const t = useTexts(texts);
  return (
    <Overlay visible fade black label={t.adjustPosition} onClose={props.onClose}>
      <AlwaysDark>
        <View style={styles.screen}>
          <Crop {...props} />
        </View>
      </AlwaysDark>
    </Overlay>
  );
}

/**
 * Sits inside `AlwaysDark` as a component of its own, so the hooks it calls run below that
 * wrapper.
 */
function Crop({ photo, onConfirm, onClose }: Props) {
  const t = useTexts(texts);
  const still = useReduceMotion();
  // The window size is read once, as for the viewfinder.
  const [window] = useState(useWindowDimensions());
  const layout = layoutOf(photo, window);
  const { normal, large } = useCropRoom();
  const [expanded, setExpanded] = useState(false);
  // Everything below works with the current square. The gestures are rebuilt with each render and
  // so follow a resize.
  const { frame: square, tip } = expanded ? large : normal;
  const [cutting, setCutting] = useState(false);

  // Used as the starting values of the shared values, which ignore it on later renders. It is
  // fitted to the normal frame because the screen opens unexpanded.
  const opening = fittedTo(normal.frame, layout, window);
  // Derived from the normal frame, so the zoom range stays the same when the square is enlarged.
  const limits = scaleLimits(opening.scale);
  const scale = useSharedValue(opening.scale);
  const x = useSharedValue(opening.x);
  const y = useSharedValue(opening.y);
  // The scale at the moment a pinch begins, because the gesture reports its factor relative to its
  // own start.
  const pinched = useSharedValue(opening.scale);
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
  }));

  // Both gestures write through this function, so `heldAt` has the last word on every position. It
  // runs on the UI thread and writes all three values together.
  const hold = (next: { scale: number; x: number; y: number }) => {
    'worklet';
    const held = heldAt(next, square, layout, window);
    scale.set(held.scale);
    x.set(held.x);
    y.set(held.y);
  };
  // Adds the change since the last event instead of the total distance. A pinch that runs at the
  // same time can therefore correct the position without being overwritten.
  const drag = Gesture.Pan()
    .minDistance(1)
    .onChange(({ changeX, changeY }) => {
      'worklet';
      hold({ scale: scale.get(), x: x.get() + changeX, y: y.get() + changeY });
    });
  const pinch = Gesture.Pinch()
    .onStart(() => {
      'worklet';
      pinched.set(scale.get());
    })
    .onUpdate((event) => {
      'worklet';
      // A pinch that starts at a scale of 1.2 and spreads by a factor of 1.5 asks for 1.8, which
      // is then kept within the limits.
      const wanted = Math.min(limits.most, Math.max(limits.least, pinched.get() * event.scale));
      hold({ scale: wanted, x: x.get(), y: y.get() });
    });

  const resize = () => {
    // `expanded` still has its old value here, so this picks the frame that is about to be shown.
    // The photo is fitted anew, which replaces the user's own placement.
    const fitted = fittedTo((expanded ? normal : large).frame, layout, window);
    // With reduced motion the photo jumps to its new place instead of springing there.
    const move = (value: SharedValue<number>, to: number) => value.set(still ? to : withSpring(to, SPRING));
    setExpanded(!expanded);
    move(scale, fitted.scale);
    move(x, fitted.x);
    move(y, fitted.y);
  };
  const confirm = async () => {
    const place = { scale: scale.get(), x: x.get(), y: y.get() };
    // `area` is false when the photo does not fill the square well enough for `isFilled`. In that
    // case nothing is cropped and the user gets a message.
    const area = isFilled(place, square, layout, window) && cropAreaOf(place, square, photo, window);
    if (!area) {
      haptic('error');
      return NetToast.error(t.cropEmpty);
    }
    // Removes the gestures and buttons, so the placement cannot change and a second confirmation
    // is impossible while the photo is being cropped.
    setCutting(true);
    // After true the screen stays in its scanning state, and closing it is up to the parent.
    if (!(await onConfirm(area, square))) setCutting(false);
  };

  // The wrapper centers the photo on the screen, so the offsets `x` and `y` are measured from
  // there.
  const picture = (
    <View style={styles.place}>
      <Animated.View style={[layout, styles.photo, place]}>
        <Image source={{ uri: photo.uri }} contentFit="fill" style={StyleSheet.absoluteFill} />
      </Animated.View>
    </View>
  );
  // The photo is mounted anew in this branch, but it keeps its place because the shared values
  // belong to `Crop`.
  if (cutting) {
    return (
      <>
        {picture}
        <Viewfinder frame={square} taking />
      </>
    );
  }
  // Both gestures may be active at once, so the user can move the photo while zooming.
  return (
    <>
      <GestureDetector gesture={Gesture.Simultaneous(drag, pinch)}>{picture}</GestureDetector>
      <Viewfinder frame={square} taking={false}>
        <BareSides
          sides={() => {
            'worklet';
            return uncovered({ scale: scale.get(), x: x.get(), y: y.get() }, square, layout, window);
          }}
        />
      </Viewfinder>
      {tip && (
        <View style={[styles.tips, { top: square.y + square.size + CROP_TIP_GAP }]}>
          <CameraTipRotator tips={t.cameraTips.split('\n')} />
        </View>
      )}
      <TopBar
        title={t.adjustPosition}
        left={<RoundButton icon="times" label={t.close} onPress={onClose} />}
        right={
          <RoundButton
            icon={expanded ? 'compress' : 'expand'}
            label={expanded ? t.shrinkViewfinder : t.enlargeViewfinder}
            onPress={resize}
          />
        }
      />
      <BottomBar>
        <View style={styles.note}>
          <Icon name="lock" size={11} color={CameraColors.muted} />
          <FitText size="caption" style={styles.noteText}>
            {t.cropPrivacyNote}
          </FitText>
        </View>
        <CaptureButton kind="food" icon="check" label={t.confirmCrop} onPress={confirm} />
      </BottomBar>
    </>
  );
}

/**
 * The names double as style properties: `BareSide` uses its side as the key that pins the bar to
 * that edge.
 */
type Side = 'left' | 'right' | 'top' | 'bottom';
const SIDES: readonly Side[] = ['left', 'right', 'top', 'bottom'];

/** Pulsing red bars at the sides where the photo does not fill the square. */
function BareSides({ sides }: { sides: () => Record<Side, boolean> }) {
  // Worked out once for all four bars, and again whenever the photo's scale or offset changes.
  const bare = useDerivedValue(sides);
  return SIDES.map((side) => <BareSide key={side} side={side} bare={bare} />);
}

function BareSide({ side, bare }: { side: Side; bare: SharedValue<Record<Side, boolean>> }) {
  const still = useReduceMotion();
  // The outer view switches the bar on and off, and the inner one pulses. Keeping them apart stops
  // the two opacities from overwriting each other.
  const shown = useAnimatedStyle(() => ({ opacity: bare.get()[side] ? 1 : 0 }));
  const upright = side === 'left' || side === 'right';
  return (
    <Animated.View style={[styles.side, upright ? styles.upright : styles.flat, { [side]: 0 }, shown]}>
      <Animated.View style={[styles.bar, !still && pulse]} />
    </Animated.View>
  );
}

const pulse = {
  animationName: { from: { opacity: 0.3 }, to: { opacity: 1 } },
  animationDuration: 1000,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
} as const;

/**
 * `overflow: 'hidden'` on the screen cuts off the zoomed photo and the viewfinder's wide dark
 * border, both of which can reach past the window.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000000', overflow: 'hidden' },
  place: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  // Keeps a browser from starting its own drag of the image.
  photo: { pointerEvents: 'none' },
  tips: { position: 'absolute', alignSelf: 'center', pointerEvents: 'none' },
  note: { flexDirection: 'row', alignItems: 'center', gap: 6, marginBottom: 12 },
  noteText: { flexShrink: 1, textAlign: 'center', color: CameraColors.muted },
  side: { position: 'absolute' },
  upright: { top: 6, bottom: 6, width: 4 },
  flat: { left: 6, right: 6, height: 4 },
  bar: {
    flex: 1,
    borderRadius: 2,
    backgroundColor: CameraColors.error,
    boxShadow: `0 0 10px ${fade(CameraColors.error, 0.9)}`,
  },
});

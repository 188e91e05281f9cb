/*
 * Shows a photo that can be closed by a button, a tap or a downward drag, and that can be saved to
 * the device. The drag writes its distance to one shared value, from which both the position of
 * the photo and the opacity of the black background are derived on the UI thread. The tap comes
 * second to the drag, so it counts only once the drag has failed. Closing itself is left to the
 * parent through onClose.
 */
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';

import { AppText } from '@/components/ui/AppText';
import { AuthImage } from '@/components/ui/AuthImage';
import { Icon } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { Overlay } from '@/components/ui/Overlay';
import { texts } from '@/components/ui/texts';
import { Space } from '@/constants/theme';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useTexts } from '@/hooks/useTexts';
import { mealImageSource } from '@/lib/http/meal-images';
import { alert } from '@/lib/platform/dialog';
import { swallowClick } from '@/lib/platform/drag';
import { saveImage } from '@/lib/platform/save-image';

/** The viewer closes after a drag of more than `FAR` points, or one that ends at more than `FAST` points per second. */
const FAR = 110;
const FAST = 900;

interface Props {
  path: string;
  /** Name of the meal on the photo */
  name: string | null;
  onClose: () => void;
}

/** One photo on the whole screen. */
export function PhotoViewer({ path, name, onClose }: Props) {
  const t = useTexts(texts);
  const { top, bottom } = useSafeAreaInsets();
  const { busy, run } = useOneAtATime();
  // Distance in points that the photo is moved down, zero at rest. The drag and the spring write
  // it, and the two animated styles read it, so the photo follows the finger without a render.
  const offset = useSharedValue(0);

  // The drag begins after 14 points downwards. It gives up when the finger goes 14 points up or 10
  // points sideways first, so a slanted swipe does not move the photo.
  const pan = Gesture.Pan()
    .activeOffsetY(14)
    .failOffsetY(-14)
    .failOffsetX([-10, 10])
    .onUpdate(({ translationY }) => {
      'worklet';
      // Upward movement is ignored, so a finger that goes back above its starting point does not
      // lift the photo over its resting place.
      if (translationY > 0) offset.set(translationY);
    })
    .onEnd(({ translationY, velocityY }, released) => {
      'worklet';
      // Gesture callbacks run on the UI thread, while swallowClick and onClose are ordinary
      // JavaScript functions, so they have to be scheduled on the React Native thread. This call
      // is made for a drag that springs back as well as for one that closes.
      scheduleOnRN(swallowClick);
      // A cancelled gesture has released set to false and springs back however far it went. After
      // a real release, 30 points at 950 points per second closes the viewer, while 100 points at
      // 200 does not.
      if (released && (translationY > FAR || velocityY > FAST)) scheduleOnRN(onClose);
      else offset.set(withSpring(0, { mass: 1, stiffness: 120, damping: 12 }));
    });
  // A press handler would also react to the end of a drag.
  const tap = Gesture.Tap().onEnd(() => {
    'worklet';
    scheduleOnRN(onClose);
  });

  // Fades the background from 1 to 0.35 over 320 points, so a drag of 160 points gives 0.675. The
  // clamp holds 0.35 for longer drags, and holds 1 when the spring swings past zero on its way
  // back.
  const dim = useAnimatedStyle(() => ({
    opacity: interpolate(offset.get(), [0, 320], [1, 0.35], Extrapolation.CLAMP),
  }));
  const place = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));

  const save = async () => {
    const answer = await saveImage(mealImageSource(path), `meal_${Date.now()}.jpg`);
    // The two failures differ in what the user can do: a refused permission gets its own text, and
    // any other answer asks for another try.
    if (answer === 'saved') void alert(t.savedToPhotos);
    else void alert(t.savePhotoFailed, answer === 'refused' ? t.photoPermissionDenied : t.pleaseRetry);
  };

  return (
    <Overlay visible fade label={t.photo} onClose={onClose}>
      <Animated.View style={[styles.black, dim]} />
      <GestureDetector gesture={Gesture.Exclusive(pan, tap)}>
        <Animated.View style={[StyleSheet.absoluteFill, place]}>
          <AuthImage path={path} alt={name || t.photo} contentFit="contain" style={StyleSheet.absoluteFill} />
        </Animated.View>
      </GestureDetector>
      <IconButton
        icon="times"
        label={t.close}
        color="#ffffff"
        onPress={onClose}
        style={[styles.close, { top: top + 12 }]}
      />
      <View style={[styles.bottom, { bottom: bottom + 18 }]}>
        <Pressable
          role="button"
          aria-busy={busy}
          disabled={busy}
          onPress={() => run(save)}
          style={({ pressed }) => [styles.save, (busy || pressed) && styles.busy]}
        >
          {busy ? (
            <ActivityIndicator aria-hidden size="small" color="#ffffff" />
          ) : (
            <Icon name="download" size={16} color="#ffffff" />
          )}
          <AppText tone="onAccent" size="body" weight="semiBold">
            {t.saveToPhotos}
          </AppText>
        </Pressable>
      </View>
    </Overlay>
  );
}

/**
 * Used by both the close button and the save button, so that they look alike on the photo.
 */
const LIGHT = 'rgba(255,255,255,0.18)';

const styles = StyleSheet.create({
  black: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.96)' },
  close: {
    position: 'absolute',
    left: 18,
    width: 38,
    height: 38,
    borderRadius: 19,
    backgroundColor: LIGHT,
  },
  bottom: { position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'box-none' },
  save: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.s,
    minHeight: 46,
    paddingHorizontal: 20,
    borderRadius: 23,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.3)',
    backgroundColor: LIGHT,
  },
  busy: { opacity: 0.5 },
});

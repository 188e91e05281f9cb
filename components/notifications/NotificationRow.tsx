/*
 * Draws a message and, around it, a wrapper that reacts to horizontal swipes. The gesture writes
 * the finger's position to a shared value, from which animated styles move the row and fade in the
 * labels beneath it, without a React render for each frame. Its callbacks run on the UI thread, so
 * calls to ordinary functions and state setters go through `scheduleOnRN`. A deletion takes three
 * steps in order: the row slides out, its height folds to 0, and then `onDelete` is called.
 */
import { memo, useState } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { ROW_HEIGHT, timeAgo } from '@/components/notifications/inbox-list';
import { texts } from '@/components/notifications/texts';
import { NOTIF_TYPE_META } from '@/components/notifications/types';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { useGlide } from '@/components/ui/useGlide';
import { fade, Space } from '@/constants/theme';
import { useLive } from '@/hooks/useLive';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';
import type { AppNotification } from '@/lib/notifications/inbox';
import { swallowClick } from '@/lib/platform/drag';
import { haptic } from '@/lib/platform/haptics';

interface RowProps {
  item: AppNotification;
  onPress: (item: AppNotification) => void;
  selectMode: boolean;
  selected: boolean;
  /**
   * Called by a tap while selecting and by a long press in either mode, so a long press is what
   * starts the selection.
   */
  onToggleSelect: (id: string) => void;
}

/** One message of the inbox. */
export function NotificationRow({ item, onPress, selectMode, selected, onToggleSelect }: RowProps) {
  const t = useTexts(texts);
  const colors = useColors();
  const locale = useLanguage();
  const time = useLive(() => timeAgo(item.timestamp, locale), true);
  const { icon, color } = NOTIF_TYPE_META[item.type];
  // While selecting, the dot and the spoken "new" are left out. The bold title depends on `read`
  // alone and stays.
  const isNew = !item.read && !selectMode;
  return (
    <Pressable
      role={selectMode ? 'checkbox' : 'button'}
      aria-checked={selectMode ? selected : undefined}
      aria-label={[isNew && t.isNew, item.title, item.body, time].filter(Boolean).join(', ')}
      onPress={() => (selectMode ? onToggleSelect(item.id) : onPress(item))}
      onLongPress={() => onToggleSelect(item.id)}
      style={({ pressed }) => [styles.row, { backgroundColor: colors.card }, pressed && styles.pressed]}
    >
      {selected && <View style={[StyleSheet.absoluteFill, { backgroundColor: fade(colors.tint, 0.1) }]} />}
      {selectMode ? (
        <View
          style={[
            styles.mark,
            selected
              ? { backgroundColor: colors.accentFill }
              : { borderWidth: 1.5, borderColor: colors.icon, backgroundColor: colors.border },
          ]}
        >
          {selected && <Icon name="check" size={12} color={colors.onAccent} />}
        </View>
      ) : (
        <View style={[styles.mark, { backgroundColor: fade(color, 0.1) }]}>
          <Icon name={icon} size={15} color={color} />
        </View>
      )}
      <TextLimit max={1.2}>
        <View style={styles.texts}>
          <View style={styles.line}>
            <AppText numberOfLines={1} weight={item.read ? 'semiBold' : 'bold'} style={styles.title}>
              {item.title}
            </AppText>
            <AppText tone="muted" style={styles.time}>
              {time}
            </AppText>
          </View>
          <AppText size="caption" tone="muted" numberOfLines={2}>
            {item.body}
          </AppText>
        </View>
      </TextLimit>
      {isNew && <View style={[styles.dot, { backgroundColor: color }]} />}
      <View style={[styles.separator, { backgroundColor: colors.border }]} />
    </Pressable>
  );
}

/** A swipe of more than this, in points, deletes the message or marks it as read. */
const SWIPE_THRESHOLD = 80;
/**
 * 80 * 0.7 = 56 points. The label beneath is fully visible from there on, well before the swipe
 * takes effect at 80.
 */
const REVEALED = SWIPE_THRESHOLD * 0.7;
/**
 * Together with `FOLD_MS`, a deleted row takes about 200 + 160 = 360 ms until `onDelete` is
 * called.
 */
const DELETE_MS = 200;
/** Time for the rows below to close the gap */
const FOLD_MS = 160;

interface SwipeableProps extends RowProps {
  onDelete: (id: string) => void;
  onMarkRead: (id: string) => void;
}

/**
 * A swipe to the right marks the message as read, one to the left deletes it. The row is memoized, so that selecting
 * one row does not render the others.
 */
export const SwipeableNotificationRow = memo(SwipeableRow);

/**
 * Keeps the two swipe callbacks for itself and passes all other props on to `NotificationRow`.
 */
function SwipeableRow({ onDelete, onMarkRead, ...row }: SwipeableProps) {
  const { width } = useWindowDimensions();
  const { id } = row.item;
  const translateX = useSharedValue(0);
  // Whether the finger is past the threshold, so that the phone ticks once per crossing. Moving
  // from 79 to 81 ticks and going on to 120 does not, but returning to 70 and reaching 85 ticks
  // again.
  const armed = useSharedValue(false);
  /** Whether the row was ever swiped. Its actions are mounted only then: most rows of a long list never need them. */
  const [swiped, setSwiped] = useState(false);
  // Set once and not reset, since the row is about to be removed. It switches the height to 0, and
  // `fold` animates that change.
  const [folding, setFolding] = useState(false);
  const fold = useGlide('height', FOLD_MS);

  // If the message were removed at once, the rows below would jump up. The timer has no cleanup,
  // so the deletion also goes through if the row is unmounted during the fold.
  const remove = () => {
    setFolding(true);
    setTimeout(() => onDelete(id), FOLD_MS);
  };

  // Shares the touch with the vertical list. The swipe begins after 15 points sideways and gives
  // up if the finger first moves 12 points up or down, which leaves the touch to scrolling. While
  // selecting it is off, so a row cannot be swiped away by accident.
  const swipe = Gesture.Pan()
    .enabled(!row.selectMode)
    .activeOffsetX([-15, 15])
    .failOffsetY([-12, 12])
    .onStart(() => scheduleOnRN(setSwiped, true))
    .onUpdate(({ translationX }) => {
      translateX.set(translationX);
      // Measured in both directions, as the same threshold holds for marking as read and for
      // deleting.
      const isFar = Math.abs(translationX) > SWIPE_THRESHOLD;
      if (isFar && !armed.get()) scheduleOnRN(haptic, 'selection');
      armed.set(isFar);
    })
    .onEnd(() => scheduleOnRN(swallowClick))
    .onFinalize(() => {
      // `onFinalize` also runs for a touch that never became a swipe. For a row at rest, x is then
      // 0 and neither action applies. The position must be read before an animation below changes
      // it.
      const x = translateX.get();
      armed.set(false);
      // Exactly -80 is not enough and lets the row slide back, while -81 deletes.
      if (x < -SWIPE_THRESHOLD) {
        translateX.set(
          withTiming(-width, { duration: DELETE_MS }, (finished) => {
            // `finished` is false if something interrupts the slide, and the message is then kept.
            if (finished) scheduleOnRN(remove);
          }),
        );
        // Without this return, the animation back to 0 below would replace the slide. `finished`
        // would then be false and the message would not be deleted.
        return;
      }
      // The row stays in the list after this, so it slides back in any case.
      if (x > SWIPE_THRESHOLD) scheduleOnRN(onMarkRead, id);
      translateX.set(withTiming(0, { duration: 180 }));
    });

  const place = useAnimatedStyle(() => ({ transform: [{ translateX: translateX.get() }] }));

  // The labels come before the row, so they lie beneath it. The row's opaque card colour hides
  // them until it moves.
  return (
    <Animated.View style={[styles.clip, fold, folding && styles.folded]}>
      {swiped && <SwipeActions translateX={translateX} />}
      <GestureDetector gesture={swipe}>
        <Animated.View style={place}>
          <NotificationRow {...row} />
        </Animated.View>
      </GestureDetector>
    </Animated.View>
  );
}

/** The labels that appear beneath a row while it is swiped. */
function SwipeActions({ translateX }: { translateX: SharedValue<number> }) {
  const t = useTexts(texts);
  const colors = useColors();
  // Half visible at 28 points, since 28 / 56 = 0.5, and fully from 56 on. Clamping keeps it at 0
  // for a swipe to the left, so only the label of the current direction appears.
  const asRead = useAnimatedStyle(() => ({
    opacity: interpolate(translateX.get(), [0, REVEALED], [0, 1], Extrapolation.CLAMP),
  }));
  // The mirror image: -28 gives 0.5, and positions to the right of 0 stay invisible.
  const asDeleted = useAnimatedStyle(() => ({
    opacity: interpolate(translateX.get(), [-REVEALED, 0], [1, 0], Extrapolation.CLAMP),
  }));
  return (
    <>
      <Animated.View
        aria-hidden
        style={[styles.action, styles.read, { backgroundColor: colors.successText }, asRead]}
      >
        <Icon name="check-circle" color={colors.onAccent} />
        <AppText tone="onAccent" weight="semiBold">
          {t.read}
        </AppText>
      </Animated.View>
      <Animated.View
        aria-hidden
        style={[styles.action, styles.delete, { backgroundColor: colors.dangerFill }, asDeleted]}
      >
        <AppText tone="onAccent" weight="semiBold">
          {t.remove}
        </AppText>
        <Icon name="trash-o" color={colors.onAccent} />
      </Animated.View>
    </>
  );
}

/**
 * `clip` and `row` share `ROW_HEIGHT` with the module that computes the list's layout, so the
 * height should be changed there. `folded` comes after `clip` in the style array, which is why its
 * 0 wins. The row itself keeps its full height during the fold, and `overflow: 'hidden'` cuts it
 * off.
 */
const styles = StyleSheet.create({
  clip: { height: ROW_HEIGHT, overflow: 'hidden' },
  folded: { height: 0 },
  action: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.s,
    paddingHorizontal: 22,
  },
  read: { justifyContent: 'flex-start' },
  delete: { justifyContent: 'flex-end' },
  row: {
    height: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.m,
    paddingHorizontal: Space.l,
  },
  pressed: { opacity: 0.7 },
  mark: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: Space.s },
  title: { flex: 1, fontSize: 14, lineHeight: 20 },
  time: { fontSize: 11 },
  separator: { position: 'absolute', left: 64, right: 0, bottom: 0, height: StyleSheet.hairlineWidth },
  dot: { width: 8, height: 8, borderRadius: 4 },
});

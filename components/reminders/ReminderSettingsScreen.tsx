/*
 * Shows a card for each kind of reminder and stores what the user changes. Stored settings are
 * overlaid with times still being turned on the wheels, and the merged `settings` feeds the cards,
 * the wheel panel and the schedule dialog. Changes go through `save`, which drops the overlay, so
 * whatever it is given must be built from the merged settings. Opening the wheels puts a panel in
 * the footer and scrolls the card concerned into view. A link or an app event can also scroll to
 * the water card and make it glow.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Pressable, StyleSheet, type ScrollView, View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';

import { CategoryCard } from '@/components/reminders/CategoryCard';
import type { ReminderKind } from '@/components/reminders/icons';
import { SchedulePreview, timesOfKind } from '@/components/reminders/SchedulePreview';
import { texts } from '@/components/reminders/texts';
import { useReminders } from '@/components/reminders/useReminders';
import { WheelPanel } from '@/components/reminders/WheelPanel';
import { WindowRows } from '@/components/reminders/WindowRows';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { ListRow } from '@/components/ui/ListRow';
import { Screen } from '@/components/ui/Screen';
import { StatusPill, useStatusPill } from '@/components/ui/StatusPill';
import { TextLink } from '@/components/ui/TextLink';
import { fmt } from '@/constants/i18n';
import { fade, Notices, Radius, Space, Status } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useNotificationPermission } from '@/hooks/useNotificationPermission';
import { useTexts } from '@/hooks/useTexts';
import { rescheduleReminders } from '@/lib/auth/reminder-schedule';
import { handleReminderNavigation } from '@/lib/notifications/routing';
import { limitsWater } from '@/lib/nutrition/conditions';
import { alert, confirm } from '@/lib/platform/dialog';
import { moveFocus } from '@/lib/platform/focus';
import { openAppSettings } from '@/lib/platform/links';
import { mayDelayReminders, openAlarmSettings } from '@/lib/reminders/permission';
import type { ReminderSettings } from '@/lib/reminders/settings';
import { followReminderChange } from '@/lib/reminders/water-progress';
import { type Bound, isLongEnough, type WindowKind, withWindow } from '@/lib/reminders/window';
import { APP_EVENT_HIGHLIGHT_WATER_REMINDER, emitAppEvent, onAppEvent } from '@/lib/tab-events';

/** The page has slid in after this time. */
const ARRIVED_MS = 450;

/** The settings for reminders of water, meals, supplements and exercise. */
export function ReminderSettingsScreen() {
  const t = useTexts(texts);
  const router = useRouter();
  const { user, profile } = useAuthContext();
  const userId = user?.id;
  const { settings: stored, saveSettings } = useReminders(userId);
  /** Times set on the wheels. They are stored with the next change, or when the user is done with the wheels. */
  const [turned, setTurned] = useState<Partial<Record<WindowKind, Partial<Record<Bound, string>>>>>({});
  // The window and the end of it that the wheels are setting, or null while the panel is closed.
  const [wheels, setWheels] = useState<{ kind: WindowKind; bound: Bound } | null>(null);
  const [preview, setPreview] = useState<ReminderKind | null>(null);
  const permission = useNotificationPermission(userId, () => void rescheduleReminders());
  const status = useStatusPill();
  const scroller = useRef<ScrollView>(null);
  // Scrolls to the top of the list, where the water card is the first one.
  const glows = useWaterHighlight(() => scroller.current?.scrollTo({ y: 0, animated: true }));
  // Where the two cards with time windows start in the list, measured by their `onLayout`. A ref
  // is enough, since the numbers are read only when the panel is laid out and draw nothing
  // themselves.
  const tops = useRef({ water: 0, exercise: 0 });
  /** The control that opened the wheels. It gets the focus back when they close. */
  const opener = useRef<View>(null);

  // Turned times win over stored ones, field by field. If 08:00 to 20:00 is stored and only the
  // start was turned to 09:00, the page shows 09:00 to 20:00.
  const settings: ReminderSettings = {
    ...stored,
    water: { ...stored.water, ...turned.water },
    exercise: { ...stored.exercise, ...turned.exercise },
  };
  const { water, meals, supplement, exercise } = settings;

  // `next` has to contain the turned times already, because the overlay is emptied here. The pill
  // appears without waiting for the store to finish.
  const save = (next: ReminderSettings) => {
    setTurned({});
    void saveSettings(next);
    status.show('saved', t.saved);
    void followReminderChange(userId);
  };

  // Called when the user is done with the wheels. The panel closes and focus returns to the pill
  // in either case, but the window is saved only if it is long enough. Otherwise a message
  // explains the limit, and the turned times stay on the page without being stored by this call.
  const closeWheels = () => {
    if (!wheels) return;
    const { kind } = wheels;
    setWheels(null);
    moveFocus(opener.current);
    if (isLongEnough(settings, kind)) save(withWindow(settings, kind, {}));
    else void alert(t.tooShort, t[`${kind}TooShort`]);
  };

  // Asks for the permission first. If that doesn't grant it, a dialog explains how to do it by
  // hand, and the app's settings open only when the user agrees.
  const askPermission = async () => {
    if (await permission.request()) return;
    const labels = { yes: t.openSettings, no: t.cancel };
    if (await confirm(t.permission, t.permissionHow, labels)) void openAppSettings();
  };

  // The meals have one switch on this page, which counts as on as soon as one meal is on.
  const mealsOn = Object.values(meals).some((meal) => meal.enabled);
  // Sets all three meals alike and keeps their times. With only lunch on, the first press turns
  // everything off and the next one turns on breakfast, lunch and dinner, so the earlier selection
  // is not restored.
  const toggleMeals = () => {
    const all = (enabled: boolean) => ({
      breakfast: { ...meals.breakfast, enabled },
      lunch: { ...meals.lunch, enabled },
      dinner: { ...meals.dinner, enabled },
    });
    save({ ...settings, meals: all(!mealsOn) });
  };

  const toHome = (reminderType: 'meal' | 'supplement') =>
    handleReminderNavigation(router, { reminderType }, 'reminder-settings');

  // Shared by water and exercise. `editing` is null for the card whose window is not on the
  // wheels, so a pill lights up in one card at most.
  const windowRows = (kind: WindowKind) => (
    <WindowRows
      kind={kind}
      settings={settings}
      editing={wheels?.kind === kind ? wheels.bound : null}
      onEdit={(bound, pill) => {
        // Remembered before the panel opens, because `closeWheels` gives the focus back to this
        // pill.
        opener.current = pill;
        setWheels({ kind, bound });
      }}
      onInterval={(intervalHours) => {
        const next = withWindow(settings, kind, { intervalHours });
        // Choosing an interval for water also sets its mode to 'interval'. Exercise gets the new
        // interval alone.
        save(kind === 'water' ? { ...next, water: { ...next.water, mode: 'interval' } } : next);
      }}
    />
  );
  // The number comes from the same function that fills the dialog, so the row and the dialog count
  // alike, including times that are turned but not yet stored.
  const schedule = (kind: ReminderKind) => (
    <ListRow
      label={t.schedule}
      value={fmt(t.times, { n: timesOfKind(settings, kind).length })}
      onPress={() => setPreview(kind)}
    />
  );

  // The banner needs `allowed` to be exactly false, so any other value leads to the check for
  // delayed reminders instead. For a user whose water is limited, the card gets a reason in place
  // of its switch: one text if `ckd_egfr` has a value, another if it is missing or 0. The key on
  // the glow changes with each highlight, which mounts a new ring and starts its animation afresh.
  return (
    <>
      <Screen
        title={t.title}
        scrollRef={scroller}
        footer={
          wheels && (
            <WheelPanel
              {...wheels}
              settings={settings}
              onChange={(time) =>
                setTurned({ ...turned, [wheels.kind]: { ...turned[wheels.kind], [wheels.bound]: time } })
              }
              onDone={closeWheels}
              onLayout={() => scroller.current?.scrollTo({ y: tops.current[wheels.kind], animated: true })}
            />
          )
        }
      >
        {permission.allowed === false ? (
          <PermissionBanner onPress={() => void askPermission()} />
        ) : (
          mayDelayReminders() && (
            <TextLink icon="clock-o" label={t.allowAlarms} onPress={() => void openAlarmSettings()} />
          )
        )}
        <View onLayout={({ nativeEvent }) => (tops.current.water = nativeEvent.layout.y)}>
          <CategoryCard
            kind="water"
            enabled={water.enabled}
            unavailable={limitsWater(profile) && (profile?.ckd_egfr ? t.waterLimited : t.waterUnknown)}
            onToggle={() => save({ ...settings, water: { ...water, enabled: !water.enabled } })}
            onOpen={() => router.push('/water')}
          >
            {windowRows('water')}
            {schedule('water')}
          </CategoryCard>
          {glows > 0 && <Glow key={glows} />}
        </View>
        <CategoryCard kind="meals" enabled={mealsOn} onToggle={toggleMeals} onOpen={() => toHome('meal')}>
          {schedule('meals')}
        </CategoryCard>
        <CategoryCard
          kind="supplement"
          enabled={supplement.enabled}
          onToggle={() => save({ ...settings, supplement: { ...supplement, enabled: !supplement.enabled } })}
          onOpen={() => toHome('supplement')}
        >
          {schedule('supplement')}
        </CategoryCard>
        <View onLayout={({ nativeEvent }) => (tops.current.exercise = nativeEvent.layout.y)}>
          <CategoryCard
            kind="exercise"
            enabled={exercise.enabled}
            onToggle={() => save({ ...settings, exercise: { ...exercise, enabled: !exercise.enabled } })}
            onOpen={() => router.push('/jogging')}
          >
            {windowRows('exercise')}
            {schedule('exercise')}
          </CategoryCard>
        </View>
      </Screen>
      <StatusPill status={status} />
      {preview && <SchedulePreview kind={preview} settings={settings} onClose={() => setPreview(null)} />}
    </>
  );
}

/** Counts how often the water card was highlighted. A link to this page can ask for it with `highlight=water`. */
function useWaterHighlight(scrollToIt: () => void): number {
  const { highlight } = useLocalSearchParams<{ highlight?: string }>();
  const [glows, setGlows] = useState(0);
  // A link doesn't highlight the card itself but emits the same event as other callers, once the
  // page has had time to slide in. Leaving earlier clears the timer.
  useEffect(() => {
    if (highlight !== 'water') return;
    const timer = setTimeout(() => emitAppEvent(APP_EVENT_HIGHLIGHT_WATER_REMINDER), ARRIVED_MS);
    return () => clearTimeout(timer);
  }, [highlight]);
  // An effect event sees the latest `glows` and `scrollToIt`, although the listener below is
  // registered just once. With a plain closure, the count would stay at 1 after the first
  // highlight.
  const show = useEffectEvent(() => {
    scrollToIt();
    setGlows(glows + 1);
  });
  useEffect(() => onAppEvent(APP_EVENT_HIGHLIGHT_WATER_REMINDER, () => show()), []);
  return glows;
}

/** A ring around the card that lights up six times. With reduced motion, it stays on for the same time. */
function Glow() {
  // Twelve runs of 350 ms take 4.2 seconds. They alternate in direction, so each pair fades in and
  // out once, which makes six flashes. With reduced motion both ends have opacity 1 and the ring
  // is steady; afterwards the opacity of 0 in the style hides it.
  const still = useReducedMotion();
  return (
    <Animated.View
      style={[
        styles.glow,
        {
          animationName: { from: { opacity: still ? 1 : 0 }, to: { opacity: 1 } },
          animationDuration: '350ms',
          animationIterationCount: 12,
          animationDirection: 'alternate',
        },
      ]}
    />
  );
}

/**
 * The whole banner is one button, so a press on the message works as well as one on the bold word.
 */
function PermissionBanner({ onPress }: { onPress: () => void }) {
  const t = useTexts(texts);
  const { text, background } = Notices.attention;
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [styles.banner, { backgroundColor: background }, pressed && styles.pressed]}
    >
      <Icon name="bell-slash-o" size={16} color={text} />
      <AppText weight="medium" style={[styles.fill, { color: text }]}>
        {t.notAllowed}
      </AppText>
      <AppText weight="bold" style={{ color: text }}>
        {t.allow}
      </AppText>
      <Icon name="angle-right" size={16} color={text} />
    </Pressable>
  );
}

/**
 * The ring lies over the entire card, so `pointerEvents: 'none'` is needed to let presses reach
 * the switch and the rows beneath.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  glow: {
    ...StyleSheet.absoluteFill,
    opacity: 0,
    borderRadius: Radius.card,
    borderWidth: 3,
    borderColor: Status.good,
    boxShadow: `0 0 24px ${fade(Status.good, 0.6)}`,
    pointerEvents: 'none',
  },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.s,
    minHeight: 46,
    paddingHorizontal: Space.l,
    paddingVertical: Space.s,
    borderRadius: Radius.row,
  },
  pressed: { opacity: 0.7 },
});

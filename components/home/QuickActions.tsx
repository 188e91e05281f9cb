/*
 * Draws a row of pressable shortcuts, each of which pushes its route onto the navigation stack.
 * The row is built from one module-level table: `QuickActions` maps over it at render time,
 * resolving the labels with the current texts, while the icons are elements created once on load.
 * The table also yields `WATER_ACTION_CENTRE`, so the order of its entries and the equal width of
 * the columns both matter to whoever points at the water shortcut.
 */
import { type Href, useRouter } from 'expo-router';
import type { ReactElement, Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { QuickWaterIcon } from '@/components/home/QuickWaterIcon';
import { texts } from '@/components/home/texts';
import { AppText } from '@/components/ui/AppText';
import { fade, Radius, Space } from '@/constants/theme';
import { type Texts, useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { HYDRATION_COLORS } from '@/lib/water/hydration';

/**
 * `QuickWaterIcon` defaults to the same entry, so it matches the icons drawn by `Line` without
 * being given a colour.
 */
const COLOR = HYDRATION_COLORS.plain;

const BELL =
  'M12 5.2 C8.6 5.2 7 7.7 7 10.5 C7 14 5.7 15.2 5.2 16.6 H18.8 C18.3 15.2 17 14 17 10.5 C17 7.7 15.4 5.2 12 5.2 Z M12 5 V3.6 M10.3 19 Q12 20.6 13.7 19';
/**
 * Passed as `faint`, so these two arcs beside the bell come out thinner and at half opacity.
 */
const SOUND = 'M4.4 6.2 Q3.2 8 3.2 10 M19.6 6.2 Q20.8 8 20.8 10';
const CAPSULE =
  'M4.9 19.1 A4.2 4.2 0 0 1 4.9 13.2 L13.2 4.9 A4.2 4.2 0 0 1 19.1 10.8 L10.8 19.1 A4.2 4.2 0 0 1 4.9 19.1 Z M9 9 L15 15';
const CUTLERY =
  'M6 3.5 V8 Q6 10.5 8 10.5 Q10 10.5 10 8 V3.5 M8 10.5 V20.5 M16 20.5 V3.5 Q12.8 6.5 13.4 13 H16';

interface Action {
  key: string;
  /**
   * A function instead of a string, because the texts come from a hook and are not available when
   * the table is built.
   */
  label: (t: Texts<typeof texts>) => string;
  icon: ReactElement;
  href: Href;
}

/**
 * The position of `water` decides `WATER_ACTION_CENTRE`: at index 1 of 4 it is (2 * 1 + 1) / (2 *
 * 4) = 0.375 of the row. Moving or adding entries shifts it accordingly, but renaming the key
 * makes `findIndex` return -1 and the share negative.
 */
const ACTIONS: Action[] = [
  {
    key: 'reminder',
    label: (t) => t.reminders,
    icon: <Line d={BELL} faint={SOUND} />,
    href: '/reminder-settings',
  },
  { key: 'water', label: (t) => t.quickActionWater, icon: <QuickWaterIcon />, href: '/water' },
  { key: 'quick', label: (t) => t.quickActionQuick, icon: <Line d={CAPSULE} />, href: '/supplements' },
  { key: 'meals', label: (t) => t.quickActionManage, icon: <Line d={CUTLERY} />, href: '/meal-manager' },
];

/** Where the centre of the water action lies, as a share of the row's width. The water card points at it. */
export const WATER_ACTION_CENTRE =
  (2 * ACTIONS.findIndex(({ key }) => key === 'water') + 1) / (2 * ACTIONS.length);

/** Four shortcuts in a row. */
export function QuickActions({ anchorRef }: { anchorRef: Ref<View> }) {
  const t = useTexts(texts);
  const router = useRouter();
  return (
    <View ref={anchorRef} collapsable={false} style={styles.row}>
      {ACTIONS.map(({ key, label, icon, href }) => (
        <Pressable
          key={key}
          role="link"
          onPress={() => router.push(href)}
          style={({ pressed }) => [styles.action, pressed && styles.pressed]}
        >
          <View style={styles.tile}>{icon}</View>
          {/* Larger text would not fit. */}
          <TextLimit>
            <AppText size="caption" balanced style={styles.label}>
              {label(t)}
            </AppText>
          </TextLimit>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * Stroke widths are in units of the 24-unit view box, so 1.7 becomes about 2.3 points at the drawn
 * size of 32.
 */
function Line({ d, faint }: { d: string; faint?: string }) {
  const line = { stroke: COLOR, fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  return (
    <Svg width={32} height={32} viewBox="0 0 24 24" aria-hidden>
      <Path d={d} {...line} strokeWidth={1.7} />
      {faint && <Path d={faint} {...line} strokeWidth={1.3} opacity={0.5} />}
    </Svg>
  );
}

/**
 * `flex: 1` without a gap or padding on the row gives the actions equal widths, which the formula
 * of `WATER_ACTION_CENTRE` relies on.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  action: { flex: 1, alignItems: 'center', gap: 6, paddingHorizontal: 2 },
  pressed: { opacity: 0.6 },
  tile: {
    width: 52,
    height: 52,
    borderRadius: Radius.control,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: fade(COLOR, 0.08),
  },
  label: { textAlign: 'center', marginBottom: Space.xs },
});

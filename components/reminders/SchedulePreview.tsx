/*
 * Works out the times of day for a kind of reminder and shows them in a dialog. `timesOfKind` also
 * serves callers that need only the list or its length. Water, exercise and supplements appear as
 * a cloud of times, while meals get a row each, so that a meal that is off can be named too.
 */
import { StyleSheet, View } from 'react-native';

import type { ReminderKind } from '@/components/reminders/icons';
import { texts } from '@/components/reminders/texts';
import { AppText } from '@/components/ui/AppText';
import { DialogCard } from '@/components/ui/DialogCard';
import type { IconName } from '@/components/ui/Icon';
import { fade, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { MEALS, type ReminderSettings } from '@/lib/reminders/settings';
import { windowTimes } from '@/lib/reminders/window';

const ICONS: Record<ReminderKind, IconName> = {
  water: 'tint',
  meals: 'cutlery',
  supplement: 'medkit',
  exercise: 'bolt',
};

/** The times of a day at which one kind of reminder comes. Those of a meal that is off are left out. */
export function timesOfKind(settings: ReminderSettings, kind: ReminderKind): string[] {
  // Supplements hold a plain list of times, which is returned as it stands. Whether the kind is
  // switched on is not looked at here.
  if (kind === 'supplement') return settings.supplement.times;
  // Water and exercise store a window and an interval, from which their times are calculated.
  if (kind !== 'meals') return windowTimes(settings, kind);
  // An empty array vanishes in `flatMap`, while a time is kept as one entry. With breakfast at
  // 08:00, lunch off and dinner at 18:30, the result is ['08:00', '18:30'], in the order of
  // `MEALS`.
  return MEALS.map((meal) => settings.meals[meal]).flatMap(({ enabled, time }) => (enabled ? time : []));
}

interface Props {
  kind: ReminderKind;
  settings: ReminderSettings;
  onClose: () => void;
}

/** A dialog with all times at which one kind of reminder comes. */
export function SchedulePreview({ kind, settings, onClose }: Props) {
  const t = useTexts(texts);
  const times = timesOfKind(settings, kind);
  // Meals are tested first, so with all of them off the dialog still lists them instead of showing
  // the text for an empty list. The index serves as key because a list may hold the same time
  // twice.
  return (
    <DialogCard
      visible
      onClose={onClose}
      icon={ICONS[kind]}
      title={t[`${kind}Plan`]}
      actions={[{ label: t.close, onPress: onClose }]}
    >
      {kind === 'meals' ? (
        <Meals settings={settings} />
      ) : times.length === 0 ? (
        <AppText size="body" tone="muted" balanced style={styles.centred}>
          {t.noSupplements}
        </AppText>
      ) : (
        <View style={styles.times}>
          {times.map((time, index) => (
            <Time key={index} time={time} />
          ))}
        </View>
      )}
    </DialogCard>
  );
}

function Time({ time }: { time: string }) {
  const colors = useColors();
  return (
    <View style={[styles.time, { backgroundColor: fade(colors.tint, 0.1) }]}>
      <AppText tone="accent" weight="semiBold" style={styles.digits}>
        {time}
      </AppText>
    </View>
  );
}

/**
 * Reads the settings directly, since `timesOfKind` drops the meals that are off and doesn't tell
 * which meal a time belongs to.
 */
function Meals({ settings }: { settings: ReminderSettings }) {
  const t = useTexts(texts);
  return MEALS.map((meal) => {
    const { enabled, time } = settings.meals[meal];
    return (
      <View key={meal} style={styles.meal}>
        <AppText size="body" tone={enabled ? 'text' : 'muted'}>
          {t[meal]}
        </AppText>
        <AppText size="body" weight="semiBold" tone={enabled ? 'accent' : 'muted'} style={styles.digits}>
          {enabled ? time : t.off}
        </AppText>
      </View>
    );
  });
}

/**
 * Tabular digits have equal widths, which keeps times aligned under one another.
 */
const styles = StyleSheet.create({
  centred: { textAlign: 'center' },
  times: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: Space.s },
  time: { paddingHorizontal: Space.m, paddingVertical: 5, borderRadius: 15 },
  digits: { fontVariant: ['tabular-nums'] },
  meal: { alignSelf: 'stretch', flexDirection: 'row', justifyContent: 'space-between' },
});

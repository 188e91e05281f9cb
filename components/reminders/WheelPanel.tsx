/*
 * Draws the wheels for one end of a time window, with a title, a link to finish and a hint about
 * the other end. It keeps no time of its own: a turn is reported through `onChange`, and the new
 * value comes back in `settings`. The owner therefore has to put each reported time into the
 * settings it passes down.
 */
import { StyleSheet, View } from 'react-native';

import { texts } from '@/components/reminders/texts';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { TextLink } from '@/components/ui/TextLink';
import { TimeWheels } from '@/components/ui/TimeWheels';
import { fmt } from '@/constants/i18n';
import { fade, Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import type { ReminderSettings } from '@/lib/reminders/settings';
import { type Bound, hoursOffered, type WindowKind, windowOf } from '@/lib/reminders/window';

/**
 * `kind` and `bound` together name the time being set, and `onChange` reports a new value for that
 * time alone. `onDone` is merely a signal; checking and storing the window is up to the owner.
 */
interface Props {
  kind: WindowKind;
  bound: Bound;
  settings: ReminderSettings;
  onChange: (time: string) => void;
  onDone: () => void;
  /** Called when the panel has taken its place below the list. */
  onLayout: () => void;
}

/** A panel with wheels that set the start or the end of a time window. */
export function WheelPanel({ kind, bound, settings, onChange, onDone, onLayout }: Props) {
  const t = useTexts(texts);
  const colors = useColors();
  const window = windowOf(settings, kind);
  // The end that stays put. While the start is being set, the hint names the end and its time, so
  // the user can judge the length of the window.
  const other = bound === 'startTime' ? 'endTime' : 'startTime';
  // The first and last hour on the wheels depend on the settings as well as on the end being set.
  const [firstHour, lastHour] = hoursOffered(settings, kind, bound);
  // Builds a text key from both parts: 'water' and 'endTime' give `waterEndTime`.
  const title = t[`${kind}${bound === 'startTime' ? 'StartTime' : 'EndTime'}`];
  return (
    <View
      role="group"
      aria-label={title}
      onLayout={onLayout}
      style={[styles.panel, { backgroundColor: colors.card, borderColor: colors.border }]}
    >
      <View style={styles.header}>
        <AppText role="heading" size="label" style={styles.title}>
          {title}
        </AppText>
        <TextLink label={t.done} onPress={onDone} />
      </View>
      {/* The key mounts new wheels for each end of the window, because its hours differ. */}
      <TimeWheels
        key={`${kind} ${bound}`}
        autoFocus
        value={window[bound]}
        onChange={onChange}
        firstHour={firstHour}
        lastHour={lastHour}
      />
      <View style={[styles.hint, { backgroundColor: fade(colors.tint, 0.08) }]}>
        <Icon name="info-circle" size={13} color={colors.accentText} style={styles.info} />
        <AppText size="caption" style={styles.title}>
          {fmt(t[`${kind}Range`], { other: t[other], time: window[other] })}
        </AppText>
      </View>
    </View>
  );
}

/**
 * `title` is used twice: in the header it pushes the link to the far edge, and in the hint it
 * makes the text wrap beside the icon.
 */
const styles = StyleSheet.create({
  panel: { gap: Space.s, paddingHorizontal: Space.l, paddingVertical: Space.s, borderTopWidth: 1 },
  header: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1 },
  hint: { flexDirection: 'row', gap: Space.s, padding: Space.s, borderRadius: Radius.row },
  info: { marginTop: 2 },
});

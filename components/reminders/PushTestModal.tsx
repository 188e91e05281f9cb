/*
 * Lets a tester send a push through the server or start repeated reminders on the phone, for each
 * of four kinds. Both buttons of a row go through the same `run` and report their outcome in one
 * status line at the bottom of the sheet. A local reminder hands back a function that stops it;
 * these functions outlive the closing of the sheet and are called when the component unmounts.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { texts } from '@/components/reminders/push-test-texts';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { Icon, type IconName } from '@/components/ui/Icon';
import { Live } from '@/components/ui/Live';
import { SheetBody } from '@/components/ui/SheetBody';
import { Space, Status } from '@/constants/theme';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useOnUnmount } from '@/hooks/useOnUnmount';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { type ReminderType, ringRepeatedly, sendTestPush } from '@/lib/reminders/push-test';

/**
 * `type` is what the push functions take and `label` is a key of the texts. They differ for meals:
 * 'meal' and 'meals'.
 */
const KINDS = [
  { type: 'water', icon: 'tint', label: 'water' },
  { type: 'meal', icon: 'cutlery', label: 'meals' },
  { type: 'supplement', icon: 'leaf', label: 'supplement' },
  { type: 'exercise', icon: 'heartbeat', label: 'exercise' },
] as const satisfies { type: ReminderType; icon: IconName; label: keyof typeof texts }[];

/** For developers: sends a push through the server, or rings on this phone alone. */
export function PushTestModal({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const t = useTexts(texts);
  const locale = useLanguage();
  const colors = useColors();
  const { run } = useOneAtATime();
  // Null until the first result, and then the status line has no text. Each result replaces the
  // one before it, whichever kind it came from.
  const [status, setStatus] = useState<{ ok: boolean; message: string } | null>(null);
  // A copy of the keys in `stops` for rendering, because a change to a ref doesn't draw the
  // buttons again.
  const [ringing, setRinging] = useState<readonly ReminderType[]>([]);
  const stops = useRef(new Map<ReminderType, () => void>());

  // Test reminders go on after the sheet was closed, so that they can be seen outside the app.
  useOnUnmount(() => stops.current.forEach((stop) => stop()));

  // On failure the text that came with the result is shown as it is, while success uses a text
  // from `t`.
  const sendCloud = async (type: ReminderType) => {
    const sent = await sendTestPush(type, locale);
    setStatus({ ok: sent.success, message: sent.success ? t.sent : sent.error });
  };

  // A stored stop function means that this kind is ringing, so the same button starts and stops
  // it. The entry is deleted after the stop, or the next press would stop again instead of
  // starting.
  const toggleLocal = async (type: ReminderType) => {
    const stop = stops.current.get(type);
    if (stop) {
      stop();
      stops.current.delete(type);
      setStatus({ ok: true, message: t.closed });
    } else {
      // Without a stop function nothing was started. Then nothing is stored, the button keeps its
      // label and the failure text is shown.
      const started = await ringRepeatedly(type, locale);
      if (started) stops.current.set(type, started);
      setStatus(started ? { ok: true, message: t.opened } : { ok: false, message: t.failed });
    }
    // Taken from the map after either branch, so the labels follow what can really be stopped.
    // With water and meal ringing, stopping water leaves ['meal'].
    setRinging([...stops.current.keys()]);
  };

  return (
    <BottomSheet visible={visible} onClose={onClose} label={t.title} dimOpacity={0.4}>
      <SheetBody title={t.title} style={styles.body}>
        <AppText size="caption" tone="muted" balanced style={styles.centred}>
          {t.explanation}
        </AppText>
        {KINDS.map(({ type, icon, label }) => (
          <View key={type} role="group" aria-label={t[label]} style={styles.row}>
            <View style={styles.icon}>
              <Icon name={icon} color={colors.icon} />
            </View>
            <AppText size="body" style={styles.label}>
              {t[label]}
            </AppText>
            <Button
              small
              kind="outline"
              label={t.cloud}
              color={colors.accentText}
              onPress={() => void run(() => sendCloud(type))}
            />
            <Button
              small
              kind="outline"
              label={ringing.includes(type) ? t.stop : t.device}
              onPress={() => void run(() => toggleLocal(type))}
              style={ringing.includes(type) && { borderColor: Status.attention }}
            />
          </View>
        ))}
        <Live>
          <AppText size="small" tone={status?.ok ? 'success' : 'error'} style={styles.centred}>
            {status?.message}
          </AppText>
        </Live>
      </SheetBody>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: Space.m },
  centred: { textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: Space.s, minHeight: 44 },
  icon: { width: 22, alignItems: 'center' },
  label: { flex: 1 },
});

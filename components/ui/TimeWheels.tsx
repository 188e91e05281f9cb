import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { texts } from '@/components/ui/texts';
import { numberItems, WheelPicker } from '@/components/ui/WheelPicker';
import { useTexts } from '@/hooks/useTexts';
import { toMinutes, toTime, twoDigits } from '@/lib/dates/clock-time';
import { clamp } from '@/lib/utils/clamp';

interface Props {
  /** HH:MM on the 24-hour clock. */
  value: string;
  onChange: (time: string) => void;
  /** The first and the last hour on the wheel. A `value` outside of them is shown with the nearest hour. */
  firstHour?: number;
  lastHour?: number;
  /** Whether the hour wheel takes the focus when it appears. */
  autoFocus?: boolean;
}

const MINUTES = numberItems(0, 59, twoDigits);

/** Hour and minute of a clock time. */
export function TimeWheels({ value, onChange, firstHour = 0, lastHour = 23, autoFocus }: Props) {
  const t = useTexts(texts);
  const time = toMinutes(value);
  const hour = clamp(Math.floor(time / 60), firstHour, lastHour);
  const minute = time % 60;
  return (
    <View style={styles.wheels}>
      <WheelPicker
        items={numberItems(firstHour, lastHour, twoDigits)}
        selectedValue={hour}
        onValueChange={(next) => onChange(toTime(next * 60 + minute))}
        width={72}
        label={t.hour}
        autoFocus={autoFocus}
      />
      <AppText size="headline">:</AppText>
      <WheelPicker
        items={MINUTES}
        selectedValue={minute}
        onValueChange={(next) => onChange(toTime(hour * 60 + next))}
        width={72}
        label={t.minute}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
});

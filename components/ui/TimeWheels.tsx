import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { PickerSheet, type PickerSheetProps } from '@/components/ui/PickerSheet';
import { texts } from '@/components/ui/texts';
import { WheelPicker } from '@/components/ui/WheelPicker';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { toMinutes, toTime, twoDigits } from '@/lib/dates/clock-time';
import { uses24Hours, type TimeFormat } from '@/lib/settings/units';

interface TimeChoice {
  /** How the hours read. "auto" follows the language. */
  format: TimeFormat;
  /** The hours on offer, 0 to 23 by default. */
  firstHour?: number;
  lastHour?: number;
}

interface Props extends TimeChoice {
  /** HH:MM on the 24-hour clock, whatever the format. */
  value: string;
  onChange: (time: string) => void;
}

const MINUTES = Array.from({ length: 60 }, (_, minute) => ({ value: minute, label: twoDigits(minute) }));

/** Hour and minute of a clock time and, on the 12-hour clock, its half of the day. */
export function TimeWheels({ value, onChange, format, firstHour = 0, lastHour = 23 }: Props) {
  const t = useTexts(texts);
  const locale = useLanguage();
  const by24 = uses24Hours(format, locale);
  const minutes = toMinutes(value);
  const [hour, minute] = [Math.floor(minutes / 60), minutes % 60];
  const change = (nextHour: number, nextMinute: number) => onChange(toTime(nextHour * 60 + nextMinute));

  // Also on the 12-hour clock one wheel holds the whole day: past 11 AM comes 12 PM.
  const hours = Array.from({ length: lastHour - firstHour + 1 }, (_, index) => {
    const choice = firstHour + index;
    return { value: choice, label: by24 ? twoDigits(choice) : String(choice % 12 || 12) };
  });
  const halves = [
    { value: 0, label: t.am },
    { value: 12, label: t.pm },
  ].filter((half) => lastHour >= half.value && firstHour < half.value + 12);
  const half = !by24 && (
    <WheelPicker
      items={halves}
      selectedValue={hour < 12 ? 0 : 12}
      onValueChange={(start) => change(Math.min(lastHour, Math.max(firstHour, (hour % 12) + start)), minute)}
      width={72}
      label={t.halfOfDay}
    />
  );

  return (
    <View style={styles.wheels}>
      {locale === 'zh' && half}
      <WheelPicker
        items={hours}
        selectedValue={hour}
        onValueChange={(next) => change(next, minute)}
        width={72}
        label={t.hour}
      />
      <AppText size="headline">:</AppText>
      <WheelPicker
        items={MINUTES}
        selectedValue={minute}
        onValueChange={(next) => change(hour, next)}
        width={72}
        label={t.minute}
      />
      {locale === 'en' && half}
    </View>
  );
}

/** The same in a sheet. Every opening starts from the owner's value. */
export function TimePickerModal(props: PickerSheetProps<string> & TimeChoice) {
  const { format, firstHour, lastHour, ...sheet } = props;
  return (
    <PickerSheet {...sheet}>
      {(value, choose) => <TimeWheels value={value} onChange={choose} {...{ format, firstHour, lastHour }} />}
    </PickerSheet>
  );
}

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
});

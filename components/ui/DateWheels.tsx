import { StyleSheet, View } from 'react-native';

import { PickerSheet, type PickerSheetProps } from '@/components/ui/PickerSheet';
import { texts } from '@/components/ui/texts';
import { WheelPicker } from '@/components/ui/WheelPicker';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import {
  dateChoices,
  dateOf,
  partsOf,
  withinLimits,
  type DateLimits,
  type DateParts,
} from '@/lib/dates/date-parts';
import { monthName } from '@/lib/dates/month';

interface Props extends DateLimits {
  /** YYYY-MM-DD, within the limits. */
  value: string;
  onChange: (date: string) => void;
}

const ORDER = { zh: ['year', 'month', 'day'], en: ['month', 'day', 'year'] } as const;
const WIDTHS = { year: 90, month: 128, day: 64 };

/** Year, month and day, each on a wheel that offers only what the other two and the limits allow. */
export function DateWheels({ value, onChange, minDate, maxDate }: Props) {
  const t = useTexts(texts);
  const locale = useLanguage();
  const limits = { minDate, maxDate };
  const choices = dateChoices(value, limits);
  const parts = partsOf(value);
  const labelOf = (part: keyof DateParts, number: number) => {
    if (part === 'month') return monthName(number, locale);
    return locale === 'zh' ? `${number}${t[part]}` : String(number);
  };
  return (
    <View style={styles.wheels}>
      {ORDER[locale].map((part) => (
        <WheelPicker
          key={part}
          items={choices[part].map((number) => ({ value: number, label: labelOf(part, number) }))}
          selectedValue={parts[part]}
          onValueChange={(next) => onChange(withinLimits(dateOf({ ...parts, [part]: next }), limits))}
          width={WIDTHS[part]}
          label={t[part]}
        />
      ))}
    </View>
  );
}

/** The same in a sheet. Every opening starts from the owner's value, or from the nearest day within the limits. */
export function DatePickerModal({
  value,
  minDate,
  maxDate,
  ...sheet
}: PickerSheetProps<string> & DateLimits) {
  const limits = { minDate, maxDate };
  return (
    <PickerSheet {...sheet} value={withinLimits(value, limits)}>
      {(date, choose) => <DateWheels value={date} onChange={choose} {...limits} />}
    </PickerSheet>
  );
}

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
});

/*
 * Renders three wheels that edit one date string, without keeping state of its own. The parts and
 * each wheel's choices derive from `value` once it is within the limits. A turn replaces one part,
 * and the new date passes the limits again before `onChange` gets it.
 */
import { StyleSheet, View } from 'react-native';

import { texts } from '@/components/ui/texts';
import { numberItems, WheelPicker } from '@/components/ui/WheelPicker';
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
  /** YYYY-MM-DD. A date beyond the limits is shown at the nearest day within them. */
  value: string;
  onChange: (date: string) => void;
}

const ORDER = { zh: ['year', 'month', 'day'], en: ['month', 'day', 'year'] } as const;
const WIDTHS = { year: 90, month: 128, day: 64 };

/** Year, month and day of a date. Each wheel offers only what the other two and the limits allow. */
export function DateWheels({ value, onChange, ...limits }: Props) {
  const t = useTexts(texts);
  const locale = useLanguage();
  // Adjusts only what is shown: `onChange` is not called here, so the parent keeps a `value`
  // beyond the limits until a wheel reports a change.
  const date = withinLimits(value, limits);
  const parts = partsOf(date);
  const choices = dateChoices(date, limits);
  // `t[part]` is both the suffix of Chinese year and day numbers and the label of the wheel, so
  // changing that text alters both.
  const labelOf = (part: keyof DateParts, number: number) => {
    if (part === 'month') return monthName(number, locale);
    return locale === 'zh' ? `${number}${t[part]}` : String(number);
  };
  return (
    <View style={styles.wheels}>
      {ORDER[locale].map((part) => (
        <WheelPicker
          key={part}
          items={numberItems(...choices[part], (number) => labelOf(part, number))}
          selectedValue={parts[part]}
          onValueChange={(next) => onChange(withinLimits(dateOf({ ...parts, [part]: next }), limits))}
          width={WIDTHS[part]}
          label={t[part]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
});

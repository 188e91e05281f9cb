import { leadingNumber, onlyDecimals } from '@/lib/onboarding/measures';
import { clamp } from '@/lib/utils/clamp';
import { PRINTED_DIGITS } from '@/lib/utils/printed-number';

/** The number in a typed text, limited to the range from 1 to `max`. Null for a text without a number. */
function typedValue(text: string, max: number): number | null {
  const number = leadingNumber(onlyDecimals(text));
  return number === null ? null : clamp(number, 1, max);
}

/** A comma always counts as a decimal point: 45,5 read as 455 would look like a healthy kidney. */
export const typedEgfr = (text: string): number | null => typedValue(text, 200);

const WHOLE_PART = new RegExp(PRINTED_DIGITS);

/** The ACR can be above 1000, so a comma may also separate thousands: 1,200. */
export const typedAcr = (text: string): number | null =>
  typedValue(
    text.replace(WHOLE_PART, (digits) => digits.replaceAll(',', '')),
    10_000,
  );

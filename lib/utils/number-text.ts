import { round } from '@/lib/utils/round';

/** Rounds to a whole number with commas between its thousands: 12,345. */
export const groupedNumber = (value: number): string => String(round(value)).replace(/\B(?=(\d{3})+$)/g, ',');

/** Rounds to a whole number with its sign: "+320", "0", "-150". */
export function signed(value: number): string {
  const whole = round(value);
  return whole > 0 ? `+${whole}` : String(whole);
}

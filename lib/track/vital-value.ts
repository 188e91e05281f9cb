import type { VitalCard } from '@/lib/health/metric-cards';
import { round } from '@/lib/utils/round';

const ONE_DECIMAL = ['body_weight', 'bmi', 'body_temperature'];

/** "1h 35m", "2h", "45m" */
export function durationStr(ms: number): string {
  const minutes = round(ms / 60_000);
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60];
  if (hours === 0) return `${rest}m`;
  return rest > 0 ? `${hours}h ${rest}m` : `${hours}h`;
}

/** 425 → "7h 5m", 45 → "45m" */
function hoursAndMinutes(minutes: number): string {
  const whole = round(minutes);
  const hours = Math.floor(whole / 60);
  return hours > 0 ? `${hours}h ${whole % 60}m` : `${whole}m`;
}

type Value = Pick<VitalCard, 'key' | 'current' | 'unit'>;

/** A measured value as people read it, without its unit. */
export function formatValue({ key, current, unit }: Value): string {
  if (key.startsWith('sleep_')) return hoursAndMinutes(current);
  // The decimal matters: a glucose of 3.7 mmol/L is low, 4 is not.
  const precise = ONE_DECIMAL.includes(key) || unit === 'mmol/L';
  return precise ? round(current, 1).toFixed(1) : String(round(current));
}

/** The unit that follows the value. Empty for sleep, whose hours and minutes are already in the text. */
export const unitOf = ({ key, unit }: Value): string => (key.startsWith('sleep_') ? '' : unit);

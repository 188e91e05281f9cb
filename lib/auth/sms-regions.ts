import { supabase } from '@/lib/supabase';

/** The calling codes to which we send text messages, and the numbers that send them. */
export interface SmsRegions {
  dials: readonly string[];
  /** Sender numbers by region code. */
  senders: Readonly<Record<string, string>>;
}

/** Used until the server has replied, and when the request fails. */
export const FALLBACK_SUPPORTED_DIALS: readonly string[] = ['1'];
const FALLBACK: SmsRegions = { dials: FALLBACK_SUPPORTED_DIALS, senders: {} };

const textOf = (value: unknown) => String(value ?? '').trim();
const dialOf = (value: unknown) => textOf(value).replace(/^\+/, '').trim();

interface RegionRow {
  country_iso: unknown;
  dialing_code: unknown;
  from_number: unknown;
}

/** Builds the regions from the rows. Each calling code appears once, in the order of the rows. */
export function regionsOf(rows: readonly RegionRow[]): SmsRegions {
  const dials = [...new Set(rows.map((row) => dialOf(row.dialing_code)).filter(Boolean))];
  const senders = rows
    .map((row) => [textOf(row.country_iso).toUpperCase(), textOf(row.from_number)] as const)
    .filter(([iso, sender]) => iso && sender);
  return {
    dials: dials.length > 0 ? dials : FALLBACK_SUPPORTED_DIALS,
    senders: Object.fromEntries(senders),
  };
}

/** Returns the fallback when the request fails. */
export async function fetchSmsRegions(): Promise<SmsRegions> {
  try {
    const columns = 'country_iso, dialing_code, from_number';
    const { data: rows } = await supabase.from('v_enabled_sms_countries').select(columns);
    if (rows && rows.length > 0) return regionsOf(rows);
    const { data: codes } = await supabase.rpc('sms_supported_codes');
    const dials = Array.isArray(codes) ? codes.map(dialOf) : [];
    return dials.length > 0 ? { ...FALLBACK, dials } : FALLBACK;
  } catch {
    return FALLBACK;
  }
}

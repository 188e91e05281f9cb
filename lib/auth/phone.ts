import type { CountryCode } from 'libphonenumber-js/min';

export interface CountryEntry {
  /** Two capital letters. */
  iso: CountryCode;
  flag: string;
  nameEn: string;
  nameZh: string;
  /** The calling code without its plus. */
  dial: string;
}

/** Countries with phone sign-in, in the order of the picker. */
export const COUNTRIES: readonly CountryEntry[] = [
  { iso: 'US', flag: '🇺🇸', nameEn: 'United States', nameZh: '美国', dial: '1' },
  { iso: 'CA', flag: '🇨🇦', nameEn: 'Canada', nameZh: '加拿大', dial: '1' },
  { iso: 'AU', flag: '🇦🇺', nameEn: 'Australia', nameZh: '澳大利亚', dial: '61' },
  { iso: 'NZ', flag: '🇳🇿', nameEn: 'New Zealand', nameZh: '新西兰', dial: '64' },
  { iso: 'GB', flag: '🇬🇧', nameEn: 'United Kingdom', nameZh: '英国', dial: '44' },
  { iso: 'IE', flag: '🇮🇪', nameEn: 'Ireland', nameZh: '爱尔兰', dial: '353' },
];

export const countryOf = (iso: string): CountryEntry | undefined =>
  COUNTRIES.find((country) => country.iso === iso);

/** Extracts the national digits from the typed text. `dial` is empty while no region is chosen. */
export function normalizePhoneLocal(input: string | null | undefined, dial: string): string {
  const compact = (input ?? '').replace(/[\s().-]/g, '').replace(/^\+/, '');
  // The calling code is removed before the zeros: in +353 (0)85 … the zero follows it.
  const national = dial && compact.startsWith(dial) ? compact.slice(dial.length) : compact;
  return national.replace(/\D/g, '').replace(/^0+/, '');
}

interface PhoneNumber {
  /** Whether the number may be sent to the server. */
  valid: boolean;
  e164: string;
  national: string;
}

/** Loads the number rules of all countries. They are large, so they are loaded only when a number is typed. */
const loadRules = () => import('libphonenumber-js/min');

/** Loads the rules in advance when a phone field opens, so that the check does not have to wait for them. */
export const preparePhoneCheck = (): void => void loadRules().catch(() => {});

export async function buildE164(
  iso: string,
  dial: string | null | undefined,
  input: string,
): Promise<PhoneNumber> {
  const code = (dial ?? '').replace(/\D/g, '');
  const national = normalizePhoneLocal(input, code);
  const e164 = `+${code}${national}`;
  const rules = await loadRules().catch(() => null);
  // The rules cannot be loaded without a connection. The service then checks the number.
  if (!rules) return { valid: national !== '', e164, national };
  const local = iso ? rules.parsePhoneNumberFromString(national, iso as CountryCode) : undefined;
  const found = local?.isValid() ? local : rules.parsePhoneNumberFromString(e164);
  return found?.isValid()
    ? { valid: true, e164: found.number, national: found.nationalNumber }
    : { valid: false, e164, national };
}

import { texts } from '@/components/profile/texts';
import { fmt, type AppLocale } from '@/constants/i18n';
import {
  KNOWN_TIMEZONES,
  lookupCityName,
  nameOfZone,
  TIMEZONE_GROUPS,
  type TimezoneCity,
} from '@/constants/timezones';
import { textsIn } from '@/hooks/useTexts';

export interface TimezoneSection {
  title: string;
  data: readonly TimezoneCity[];
}

/** The name of a stored time zone: a city, or "Follow System" with the phone's city. */
export function getTimezoneCityName(timezone: string, locale: AppLocale, system: string): string {
  if (timezone !== 'system') return lookupCityName(timezone, locale);
  return fmt(texts.followSystemIn[locale], { city: lookupCityName(system, locale) });
}

/** The sections of the list: the phone's zone, then the chosen zone if the table lacks it, then the table. */
export function timezoneSections(value: string, locale: AppLocale, system: string): TimezoneSection[] {
  const followed = `${getTimezoneCityName('system', locale, system)} ${textsIn(locale, texts).optDefault}`;
  const own = value && value !== 'system' && !KNOWN_TIMEZONES.has(value) ? nameOfZone(value) : null;
  return [
    { title: '', data: [{ iana: 'system', zh: followed, en: followed }] },
    ...(own === null
      ? []
      : [{ title: texts.currentTimezone[locale], data: [{ iana: value, zh: own, en: own }] }]),
    ...TIMEZONE_GROUPS.map(({ offset, cities }) => ({ title: offset, data: cities })),
  ];
}

/** Keeps the cities that match `query`. A section whose title matches keeps all its cities. */
export function searchTimezones(sections: readonly TimezoneSection[], query: string): TimezoneSection[] {
  if (query.trim() === '') return [...sections];
  const wanted = query.toLowerCase();
  const has = (text: string | undefined) => text !== undefined && text.toLowerCase().includes(wanted);
  return sections
    .map(({ title, data }) => ({
      title,
      data: has(title) ? data : data.filter((c) => has(c.zh) || has(c.en) || has(c.iana) || has(c.search)),
    }))
    .filter(({ data }) => data.length > 0);
}

/*
 * Checks the time zone search against the real table of cities.
 */
import { expect, it } from 'vitest';

import { searchTimezones, timezoneSections } from '@/components/profile/timezone-list';

// ' Tokyo' finds nothing because the search trims a query only to test whether it is blank, not
// before matching.
it.each([
  ['Mumbai', ['New Delhi']],
  ['纽芬兰', ["St. John's"]],
  ['+5:3', ['New Delhi', 'Colombo']],
  [' Tokyo', []],
  ['nuuk', ['Nuuk']],
])('a search for "%s" finds %j', (query, names) => {
  const sections = timezoneSections('America/Nuuk', 'en', 'Europe/Berlin');
  const found = searchTimezones(sections, query).flatMap(({ data }) => data.map(({ en }) => en));
  expect(found).toEqual(names);
});

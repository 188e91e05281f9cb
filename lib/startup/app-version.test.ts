/*
 * Checks the comparison of version numbers, then the decision built on it: whether a configured
 * minimum calls for an update, and which address goes with it.
 */
import { expect, it } from 'vitest';

import { compareVersions, getUpdateRequirement } from './app-version';

// Parts compare as numbers, so 10 beats 9. A part without a leading number counts as 0: "1.x.3"
// becomes 1, 0, 3 and beats 1, 0, 2.
it.each([
  ['1.2', '1.2.0', 0],
  ['1.10', '1.9', 1],
  ['1.9.9', '2.0', -1],
  ['2.0.1-beta', '2.0.1', 0],
  ['', '0', 0],
  ['1.x.3', '1.0.2', 1],
])('compares %s with %s', (a, b, sign) => {
  expect(Math.sign(compareVersions(a, b))).toBe(sign);
  // Swapping the arguments must flip the sign. The sum is used because `toBe` tells 0 from -0, so
  // comparing with `-sign` would fail for equal versions.
  expect(Math.sign(compareVersions(b, a)) + sign).toBe(0);
});

const ask = (mode: string, min: string | null, current: string, url = 'https://example.com/app') =>
  getUpdateRequirement(
    { update_mode: mode as 'force', update_min_version_android: min, update_android_url: url },
    current,
  );

// A refused address empties only `url`; the requirement itself is still returned.
it.each([
  ['market://details?id=app', true],
  ['HTTPS://example.com/app', true],
  ['http://example.com/app', false],
  ['javascript:alert(1)', false],
  ['intent://x#Intent;end', false],
  ['tel:+442079460000', false],
])('leads to the store and to safe pages only: %s', (url, isSafe) => {
  expect(ask('force', '2.0', '1.0', url)?.url).toBe(isSafe ? url : '');
});

it('asks for an update only below a well-formed minimum', () => {
  expect(ask('force', '2.0', '1.9.9')).toEqual({
    mode: 'force',
    current: '1.9.9',
    minVersion: '2.0',
    url: 'https://example.com/app',
  });
  expect(ask('remind', '0.0.1', '0')?.mode).toBe('remind');
  // The last group would ask for an update if its minimum were readable, or has none at all. A
  // trailing space or line break, or a fifth part, is enough to reject it.
  const quiet: [string, string | null, string][] = [
    ['force', '2.0', '2.0'],
    ['force', '2.0', '2.0.0.1'],
    ['force', '0', '0'],
    ['off', '2.0', '1.0'],
    ['Force', '2.0', '1.0'],
    ...['v2.0', '2.0 ', '2..0', '1.2.3.4.5', '2.0\n', '', null].map(
      (min): [string, string | null, string] => ['force', min, '1.0'],
    ),
  ];
  for (const [mode, min, current] of quiet) expect(ask(mode, min, current), `${mode} ${min}`).toBeNull();
});

/*
 * Checks calculations for the profile by calling them directly: wheel rows, sign-in actions, voice
 * names, weeks of pregnancy and the tap counter. Where the present time matters it is an argument,
 * so no clock is faked.
 */
import { describe, expect, it } from 'vitest';

import { completedWeeks } from '@/lib/dates/pregnancy-dates';
import { signInAddresses } from '@/lib/profile/addresses';
import { heightWheel, weightWheel } from '@/lib/profile/body-wheels';
import { createTapCounter } from '@/lib/profile/developer';
import { listSystemVoices } from '@/lib/profile/voices';

describe('a body wheel', () => {
  // Columns are the wheel, the row it opens at and what that row reads back as. 72.4 kg is about
  // 159.6 lb, so the nearest half pound is 159.5. Values beyond the wheel open at its end, yet 250
  // kg still reads back as 250.
  it.each([
    [heightWheel('cm', 172.5), 173, 172.5],
    [heightWheel('cm', null), 170, 170],
    [heightWheel('in', 169), 67, 169],
    [heightWheel('in', 100), 48, 100],
    [weightWheel('kg', 65.77), 65.8, 65.77],
    [weightWheel('kg', 250), 200, 250],
    [weightWheel('lb', 72.4), 159.5, 72.4],
    [weightWheel('lb', null), 143.5, 65.1],
  ])('%# opens at the nearest row, which keeps the stored value', (wheel, row, kept) => {
    expect(wheel.opensAt).toBe(row);
    expect(wheel.items.some(({ value }) => value === row)).toBe(true);
    expect(wheel.read(row)).toBe(kept);
  });

  it('gives centimetres and kilograms for every unit', () => {
    // Row 70 is not where the wheel opened, so it is converted: 177.8 cm, rounded to 178.
    expect(heightWheel('in', 169).read(70)).toBe(178);
    expect(heightWheel('in', 169).items.at(-1)).toEqual({ value: 90, label: `7'6"` });
    expect(weightWheel('lb', 72.4).read(150)).toBe(68);
    const { items } = weightWheel('kg', 72.4);
    expect([items.length, items[0].label, items[1].label, items.at(-1)?.value]).toEqual([
      1701,
      '30',
      '30.1',
      200,
    ]);
  });
});

describe('the sign-in addresses', () => {
  const identity = (provider: string, email?: string) => ({
    provider,
    identity_data: email ? { email } : undefined,
    id: provider,
    user_id: 'u',
    identity_id: provider,
  });
  const google = identity('google', 'A@b.c');
  // Expected are the email action, the phone action, the provider and the number. The Apple
  // identity holds no address, so providerOf falls back to the identity's provider name.
  it.each([
    [{ phone: '44123' }, ['bind', 'explainLast', null, '+44123']],
    [{ email: 'a@b.c', identities: [identity('email', 'a@b.c')] }, ['explainLast', 'bind', null, null]],
    [{ email: 'a@b.c', identities: [google] }, ['explainProvider', 'bind', 'google', null]],
    [
      { email: 'a@b.c', phone: '+44123', identities: [google] },
      ['explainProvider', 'unbind', 'google', '+44123'],
    ],
    [
      { email: 'a@b.c', phone: '44123', identities: [google, identity('email', 'a@b.c')] },
      ['unbind', 'unbind', null, '+44123'],
    ],
    [{ email: 'x@b.c', identities: [identity('apple')] }, ['explainProvider', 'bind', 'apple', null]],
  ])('%# offer what fits', (user, [email, phone, provider, number]) => {
    expect(signInAddresses(user)).toMatchObject({
      emailAction: email,
      phoneAction: phone,
      provider,
      phone: number,
    });
  });
});

it("names the phone's voices by region, those without a connection first", () => {
  const voices = [
    ['en-us-x-iob-network', 'en-US'],
    ['en-sg-x-abc-local', 'en_SG'],
    ['en-gb-x-rjs-local', 'en-GB'],
    ['en-us-x-tpf-local', 'en-US'],
    ['en-us-x-sfg-local', 'en-Latn-US'],
    ['en-us-plain', 'en-US'],
    ['cmn-tw-x-ctc-network', 'zh-TW'],
    ['yue-hk-x-yue-local', 'yue-HK'],
  ].map(([identifier, language]) => ({ identifier, language }));
  expect(listSystemVoices(voices, 'en').map(({ name, badge = '' }) => name + badge)).toEqual([
    'US English · Offline 1★',
    'US English · Offline 2★',
    'UK English · Offline 1★',
    'EN-SG · Offline 1★',
    'US English 1',
    'US English · Online 1',
  ]);
  expect(listSystemVoices(voices, 'zh')).toEqual([
    { id: 'cmn-tw-x-ctc-network', name: '中文（台湾） · 在线 1' },
  ]);
});

// The due date is day 280. On 5 March a child due on 28 July, 145 days later, is at day 135: 19
// weeks and 2 days. The week stays within 1 and 42, and day 301 gives 42 and 0.
it.each([
  ['2027-12-31', 1, 0],
  ['2027-12-07', 1, 3],
  ['2027-07-28', 19, 2],
  ['2027-03-05', 40, 0],
  ['2027-02-13', 42, 6],
  ['2027-02-12', 42, 0],
])('a child due on %s makes it week %i and day %i', (due, week, day) =>
  expect(completedWeeks(due, new Date(2027, 2, 5, 23, 30))).toEqual({ week, day }),
);

it('counts five taps within a minute of the first', () => {
  // The counter's first window begins at time 0, so the taps start at 1,000,000 ms, more than a
  // minute later, and the first one opens a window of its own.
  const tapAt = (...seconds: number[]) => {
    const isFifth = createTapCounter();
    return seconds.filter((second) => isFifth(1_000_000 + second * 1000));
  };
  expect(tapAt(0, 1, 2, 3, 4, 5, 6, 7, 8, 9)).toEqual([4, 9]);
  // The tap at 60 seconds still counts as the fourth; the one at 80 starts again at one.
  expect(tapAt(0, 20, 40, 60, 80)).toEqual([]);
});

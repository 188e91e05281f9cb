/*
 * Checks how the window is shared out between the viewfinder and the controls around it, first
 * with exact frames for chosen phones and then with rules that must hold for many window sizes and
 * system bars. The crop layout is compared with exact frames as well.
 */
import { expect, it } from 'vitest';

import { cropRoom, photoRoom } from './photo-room';

const BARS = [
  [0, 0],
  [24, 24],
  [24, 48],
  [48, 48],
];

// On 360 × 640 with bars of 24, 50 points remain for gaps that want 78, so they shrink to 0.64 and
// the bottom one from 24 to 15. With bars of 48 they stop at half, 12, and the viewfinder gives
// way, from 302 to 265.
it.each([
  { phone: [393, 852], bars: [24, 24], frame: { x: 32, y: 221, size: 330 }, gap: 24, what: 'room for all' },
  { phone: [360, 800], bars: [24, 48], frame: { x: 29, y: 184, size: 302 }, gap: 24, what: 'moved up' },
  { phone: [360, 640], bars: [24, 24], frame: { x: 29, y: 76, size: 302 }, gap: 15, what: 'smaller gaps' },
  { phone: [360, 640], bars: [48, 48], frame: { x: 48, y: 100, size: 265 }, gap: 12, what: 'smaller itself' },
  {
    phone: [320, 568],
    bars: [24, 48],
    frame: { x: 26, y: 92, size: 269 },
    gap: 12,
    what: 'instead of a tip',
  },
])('the viewfinder on $phone between bars of $bars: $what', ({ phone, bars, frame, gap, what }) => {
  const room = photoRoom({ width: phone[0], height: phone[1] }, { top: bars[0], bottom: bars[1] });
  // The text of `what` decides whether a tip is expected, so rewording the last case means
  // changing it here too.
  expect(room.normal).toEqual({ frame, tip: what !== 'instead of a tip' });
  expect(Math.round(room.gaps.bottom)).toBe(gap);
});

it.each([
  [320, 568],
  [360, 640],
  [360, 760],
  [384, 832],
  [411, 891],
  [600, 960],
  [1280, 720],
])('nothing lies over the viewfinder in a window of %i × %i', (width, height) => {
  for (const [top, bottom] of BARS) {
    const { normal, large, gaps } = photoRoom({ width, height }, { top, bottom });
    for (const { frame, tip } of [normal, large]) {
      // Adds up the heights of shutter, words and note with the gaps below them.
      const controls = 48 + gaps.shutter + 44 + gaps.words + 30 + gaps.bottom + bottom;
      const below = controls + (tip ? 58 + gaps.tip : 0);
      expect(frame.y).toBeGreaterThan(top + 44);
      expect(frame.y + frame.size).toBeLessThan(height - below);
    }
    expect(large.frame.size).toBeGreaterThanOrEqual(normal.frame.size);
  }
});

// On 360 × 640 the parts under the tip begin at 514. The tip ends at 129 + 302 + 18 + 58 = 507
// below the normal square, but at 529 below the large one, where it is dropped.
it.each([
  {
    phone: [400, 800],
    normal: { x: 32, y: 192, size: 336 },
    large: { x: 8, y: 168, size: 384 },
    tips: [true, true],
  },
  {
    phone: [360, 640],
    normal: { x: 29, y: 129, size: 302 },
    large: { x: 7, y: 107, size: 346 },
    tips: [true, false],
  },
])('a photo from the library is cropped in the usual place on $phone', ({ phone, normal, large, tips }) => {
  const room = cropRoom({ width: phone[0], height: phone[1] }, { top: 24, bottom: 24 });
  expect(room).toEqual({ normal: { frame: normal, tip: tips[0] }, large: { frame: large, tip: tips[1] } });
});

/*
 * Draws a square picture of a plate of food from a name and encodes it as a PNG with nothing but
 * zlib. `drawFood` looks up the foods in the name and scatters coloured discs over the plate,
 * `paint` turns them into raw pixel rows, and `png` compresses and frames those rows. One
 * generator, seeded by the name, feeds first the layout and then the pixel noise, so the order of
 * its calls is part of the result: one added or moved call changes the pictures.
 */
import { createHash } from 'node:crypto';
import { crc32, deflateSync } from 'node:zlib';
import { findFoods } from '../reading/find-foods';

type Colour = readonly [number, number, number];

const SIZE = 256;

/** The colours of the food on the plate, by group. */
const PALETTES: Record<string, readonly Colour[]> = {
  grain: [
    [240, 222, 184],
    [226, 198, 148],
    [250, 240, 214],
  ],
  meat: [
    [140, 74, 48],
    [168, 96, 60],
    [196, 128, 84],
  ],
  fish: [
    [244, 158, 118],
    [250, 184, 146],
    [232, 132, 96],
  ],
  egg: [
    [252, 248, 236],
    [250, 196, 60],
    [255, 226, 130],
  ],
  dairy: [
    [252, 248, 238],
    [242, 232, 212],
    [255, 255, 250],
  ],
  vegetable: [
    [92, 150, 70],
    [132, 182, 84],
    [214, 84, 62],
  ],
  fruit: [
    [214, 62, 58],
    [246, 196, 72],
    [236, 118, 60],
  ],
  soy: [
    [250, 240, 214],
    [240, 224, 186],
    [126, 170, 84],
  ],
  nut: [
    [164, 110, 66],
    [190, 138, 88],
    [128, 82, 48],
  ],
  sweet: [
    [244, 206, 190],
    [160, 96, 64],
    [255, 236, 220],
  ],
  drink: [
    [92, 56, 36],
    [120, 76, 48],
    [70, 42, 28],
  ],
};
const ORDINARY = ['grain', 'meat', 'vegetable'];

/** Random numbers from 0 to 1 that depend only on the name. */
function dice(name: string): () => number {
  // The first four bytes of the hash are the seed. A state of 0 would stay 0 through all the
  // shifts below, so it is replaced with 1.
  let state = createHash('sha256').update(name).digest().readUInt32BE(0) || 1;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    // The shifts leave a signed number, so `>>> 0` makes it unsigned first. The result never
    // reaches 1, which keeps `Math.floor(roll() * length)` a valid index.
    return (state >>> 0) / 2 ** 32;
  };
}

const mix = (a: Colour, b: Colour, share: number): Colour => [
  a[0] + (b[0] - a[0]) * share,
  a[1] + (b[1] - a[1]) * share,
  a[2] + (b[2] - a[2]) * share,
];

/** 1 inside an edge and 0 outside, with a soft transition of two pixels. */
const inside = (distance: number) => Math.min(1, Math.max(0, 0.5 - distance / 2));

interface Bite {
  x: number;
  y: number;
  radius: number;
  colour: Colour;
}

function paint(bites: Bite[], grain: () => number): Buffer {
  const centre = SIZE / 2;
  // A PNG row starts with a byte for its filter. `alloc` leaves it at 0, which means no filter, so
  // a row takes 256 * 3 + 1 = 769 bytes.
  const rows = Buffer.alloc((SIZE * 3 + 1) * SIZE);
  for (let y = 0; y < SIZE; y++) {
    // An edge has faded out one pixel beyond the radius, so the margin of 3 drops no bite that
    // would show in this row.
    const near = bites.filter((bite) => Math.abs(y - bite.y) < bite.radius + 3);
    for (let x = 0; x < SIZE; x++) {
      const away = Math.hypot(x - centre, y - centre);
      let colour: Colour = mix([196, 160, 122], [168, 130, 94], (x + y) / (2 * SIZE));
      // The layers go from back to front: table, shadow, plate, rim line, food. Dividing by 6
      // stretches the shadow's soft edge from 2 to 12 pixels.
      colour = mix(
        colour,
        [90, 66, 46],
        0.45 * inside((Math.hypot(x - centre - 5, y - centre - 8) - 112) / 6),
      );
      colour = mix(colour, [250, 248, 244], inside(away - 110));
      colour = mix(colour, [228, 224, 216], inside(Math.abs(away - 84) - 1.5));
      for (const bite of near) {
        const distance = Math.hypot(x - bite.x, y - bite.y) - bite.radius;
        if (distance > 3) continue;
        // 0 gives the lightened colour at the top left and 1 the plain one. With radius 10, the
        // middle gets 0.4, and a point 6 left and 6 up gets -12 / 30 + 0.4 = 0.
        const light = Math.min(1, Math.max(0, (x + y - bite.x - bite.y) / (3 * bite.radius) + 0.4));
        colour = mix(
          colour,
          mix(mix(bite.colour, [255, 255, 255], 0.2), bite.colour, light),
          inside(distance),
        );
      }
      const noise = (grain() - 0.5) * 6;
      const at = y * (SIZE * 3 + 1) + 1 + x * 3;
      // A buffer stores numbers modulo 256, so without the clamp a white of 255 plus noise of 2
      // would become 1, a black dot.
      for (let i = 0; i < 3; i++) rows[at + i] = Math.min(255, Math.max(0, colour[i] + noise));
    }
  }
  return rows;
}

function chunk(type: string, data: Buffer): Buffer {
  // The checksum covers the type and the data, while the length counts the data alone.
  const body = Buffer.concat([Buffer.from(type, 'latin1'), data]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(data.length, 0);
  frame.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)]);
}

function png(rows: Buffer): Buffer {
  const header = Buffer.alloc(13);
  header.writeUInt32BE(SIZE, 0);
  header.writeUInt32BE(SIZE, 4);
  header.set([8, 2], 8); // 8 bits a channel, RGB
  return Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

/** A plate seen from above with the named food on it, as a PNG; the same name always gives the same picture. */
export function drawFood(name: string): Buffer {
  const { foods } = findFoods(name);
  // Repeated groups stay in the list, so one that several foods share is picked more often. Each
  // group needs an entry in `PALETTES`, or the colour lookup throws.
  const groups = foods.length ? foods.flatMap(({ food }) => Object.keys(food.made)) : ORDINARY;
  const roll = dice(name);
  const bites = Array.from({ length: 46 }, (): Bite => {
    // The square root spreads the bites evenly over the area; without it they would crowd the
    // middle. With distances below 62 and radii below 21, all food ends within 83 pixels of the
    // centre, well inside the plate's 110.
    const [angle, away] = [roll() * 2 * Math.PI, Math.sqrt(roll()) * 62];
    const colours = PALETTES[groups[Math.floor(roll() * groups.length)]];
    return {
      x: SIZE / 2 + Math.cos(angle) * away,
      y: SIZE / 2 + Math.sin(angle) * away,
      radius: 9 + roll() * 12,
      colour: colours[Math.floor(roll() * colours.length)],
    };
  });
  return png(paint(bites, roll));
}

import type { NutrientKey } from '@/constants/nutrition-metrics';

/** A path in a square of 24 by 24 units. One colour serves for all strokes and fills of a drawing. */
export interface Stroke {
  path: string;
  width: number;
  /** Opacity of the stroke */
  opacity?: number;
  /** Opacity of the fill. Without it the shape is not filled. */
  fill?: number;
}

/** The main outline of a drawing, with a faint tint. */
const shape = (path: string, fill = 0.18): Stroke => ({ path, width: 1.5, fill });
const line = (path: string, width = 1.5): Stroke => ({ path, width });
const faint = (path: string, width = 1.1): Stroke => ({ path, width, opacity: 0.6 });
/** A detail inside a shape, such as a stone, a yolk or a spot */
const inner = (path: string): Stroke => ({ path, width: 1.2, fill: 0.4 });

const circle = (x: number, y: number, r: number, ry = r) =>
  `M${x} ${y - ry}a${r} ${ry} 0 1 0 0 ${2 * ry}a${r} ${ry} 0 1 0 0-${2 * ry}z`;
/** A stroke without length, of which only the round ends are visible. */
const dot = (x: number, y: number) => `M${x} ${y}h.01`;

/** The B vitamins that share this capsule differ by its marks. */
const capsule = (...marks: Stroke[]): Stroke[] => [
  shape('M7 8a5 5 0 0 1 10 0v8a5 5 0 0 1-10 0z', 0.15),
  faint('M7 12h10'),
  ...marks,
];

const TILE = shape('M7 3h10a4 4 0 0 1 4 4v10a4 4 0 0 1-4 4H7a4 4 0 0 1-4-4V7a4 4 0 0 1 4-4z', 0.1);
/** A mineral, shown by its chemical symbol */
const element = (first: string, second?: string): Stroke[] => [
  TILE,
  line(first, 1.6),
  ...(second ? [{ path: second, width: 1.4, opacity: 0.7 }] : []),
];
const LETTER_M = 'M5.5 16.5v-9l3.2 4.8 3.2-4.8v9';
const LETTER_C = 'M11.7 9a3.7 4.5 0 1 0 0 6';

const RAYS =
  'M12 2.5v2.8M12 18.7v2.8M2.5 12h2.8M18.7 12h2.8M5.3 5.3l2 2M16.7 16.7l2 2M5.3 18.7l2-2M16.7 7.3l2-2';
const SHORT_RAYS =
  'M12 2.2v1.6M12 20.2v1.6M2.2 12h1.6M20.2 12h1.6M5.1 5.1l1.1 1.1M17.8 17.8l1.1 1.1M5.1 18.9l1.1-1.1M17.8 6.2l1.1-1.1';

export const DRAWINGS: Readonly<Record<NutrientKey, readonly Stroke[]>> = {
  // A flame with a smaller one in it
  calories: [
    shape(
      'M12.3 2.5c.4 3.7 6.2 6 6.2 11.7a6.5 6.8 0 0 1-13 0c0-2.6 1.3-4.4 2.6-5.6.2 1.7.9 2.6 1.9 3-.3-3.3.3-6.6 2.3-9.1z',
    ),
    inner('M12 13.6c1.5 1.4 2.4 2.5 2.4 4a2.4 2.5 0 0 1-4.8 0c0-1.5.9-2.6 2.4-4z'),
  ],
  // A drumstick
  protein: [
    shape('M15.7 15.7c-3.6 1.1-7.9.8-10.4-1.7C2.7 11.4 2.6 7 5.2 4.6s6.9-2.4 9.5.2c2.5 2.6 2.2 7.2 1 10.9z'),
    faint(circle(9.3, 8.9, 2.9)),
    line('M15.7 15.7l2.8 2.8', 2.5),
    line(`${dot(20.3, 18.3)}${dot(18.3, 20.3)}`, 3),
  ],
  // An ear of wheat
  carbs: [
    line('M12 21.5V3.5'),
    shape('M12 11c0-3.4 2-5.3 5.5-5.5 0 3.6-2 5.5-5.5 5.5zM12 11c0-3.4-2-5.3-5.5-5.5 0 3.6 2 5.5 5.5 5.5z'),
    shape(
      'M12 17.5c0-3.4 2-5.3 5.5-5.5 0 3.6-2 5.5-5.5 5.5zM12 17.5c0-3.4-2-5.3-5.5-5.5 0 3.6 2 5.5 5.5 5.5z',
    ),
  ],
  fat: [shape('M12 4c3.3 4 5.5 7 5.5 10.3a5.5 5.5 0 0 1-11 0C6.5 11 8.7 8 12 4z', 0.25)],
  // A leaf
  fiber: [
    shape('M12 2.5c5 3.3 6.8 6.7 6.8 10 0 3.5-2.7 6-6.8 7-4.1-1-6.8-3.5-6.8-7 0-3.3 1.8-6.7 6.8-10z'),
    line('M12 7.5v14'),
    faint('M12 15.5c-2.6-.4-4.4-2-5.2-4.8'),
  ],
  water: [
    shape('M12 2c4.2 5 7.3 8.5 7.3 12.6a7.3 7.3 0 0 1-14.6 0C4.7 10.5 7.8 7 12 2z'),
    faint('M8.2 14.8a3.9 3.9 0 0 0 3.3 3.7', 1.3),
  ],
  // A rising graph
  gi: [
    shape('M7 3h10a4 4 0 0 1 4 4v10a4 4 0 0 1-4 4H7a4 4 0 0 1-4-4V7a4 4 0 0 1 4-4z', 0.12),
    line('M6.5 16l3.5-4.5 3.2 2.5 4.3-6.5', 1.7),
  ],
  vitamin_b1: capsule(line('M12.8 8.2h1.9M12.8 15.8h1.9', 1.7)),
  vitamin_b2: capsule(line(dot(12, 8), 2.4)),
  vitamin_b6: capsule(line('M10.5 8.2h3M10.5 15.8h3', 1.7)),
  // A slice of lemon
  vitamin_c: [
    shape(circle(12, 12, 9.2)),
    line(circle(12, 12, 6.6), 1),
    faint('M12 5.4v13.2M5.4 12h13.2M7.3 7.3l9.4 9.4M16.7 7.3l-9.4 9.4', 0.9),
  ],
  vitamin_d2: [shape(circle(12, 12, 4)), line(RAYS)],
  // A shield, and the hands of a clock
  vitamin_k2: [shape('M12 2.5l8 3v6c0 5-3.4 8.4-8 10-4.6-1.6-8-5-8-10v-6z'), line('M12 7.5v4.7l3 1.9')],
  // A bone
  calcium: [
    shape(
      'M7.8 10h8.4a2.8 2.8 0 1 1 4.3 2 2.8 2.8 0 1 1-4.3 2H7.8a2.8 2.8 0 1 1-4.3-2 2.8 2.8 0 1 1 4.3-2z',
      0.2,
    ),
  ],
  // A sprout
  folic_acid: [
    line('M12 21.5v-9'),
    shape('M12 14C6.8 14 4 11.3 4 6.5c5.2 0 8 2.7 8 7.5zM12 11c0-4.7 2.7-7.3 8-7.3 0 4.8-2.8 7.3-8 7.3z'),
  ],
  // A heart with an exclamation mark
  cholesterol: [
    shape('M12 20.5C6.3 16.5 3 13.2 3 9.2A4.8 4.8 0 0 1 12 7a4.8 4.8 0 0 1 9 2.2c0 4-3.3 7.3-9 11.3z'),
    line('M12 9.5v3.6', 1.8),
    line(dot(12, 16), 2),
  ],
  // A double helix: purines come from the nuclei of cells
  purine: [
    line('M7 2.5c0 5 10 4.5 10 9.5s-10 4.5-10 9.5M17 2.5c0 5-10 4.5-10 9.5s10 4.5 10 9.5'),
    faint('M8 4.5h8M7.5 10.7h9M7.5 13.3h9M8 19.5h8'),
  ],
  // A magnet
  iron: [
    shape('M3.5 4v8.3a6.7 6.7 0 0 0 13.4 0V4h-4.1v8.3a2.6 2.6 0 0 1-5.2 0V4z', 0.2),
    faint('M3.5 8h4.1M12.8 8h4.1'),
    line('M19.5 5.5l1.8-1M19.7 9h2.1M19.5 12.5l1.8 1', 1.3),
  ],
  // A fish
  dha: [
    shape(
      'M7 12c2.6-4 5.9-5.7 9-5.7 2.6 0 4.5 1.5 5.5 4L18.8 12l2.7 1.7c-1 2.5-2.9 4-5.5 4-3.1 0-6.4-1.7-9-5.7z',
    ),
    shape('M7 12L2.5 7.5 4 12l-1.5 4.5z'),
    line(dot(16, 10), 1.9),
  ],
  vitamin_b12: capsule(line(`${dot(10.2, 8)}${dot(13.8, 8)}`, 2.1)),
  vitamin_d3: [shape(circle(12, 12, 5.3), 0.38), line(SHORT_RAYS), line('M10.2 12h3.6', 1.6)],
  magnesium: element(LETTER_M, `${circle(16.2, 13.1, 2.1)}M18.3 11v6.3a2 2 0 0 1-2 2h-1.6`),
  zinc: element('M5.5 7.5h6.2l-6.2 9h6.2', 'M14.6 11v5.5M14.6 13l2-1.9 2 1.9v3.5'),
  // A banana
  potassium: [
    shape(
      'M5.5 4.2c-.9 9 4.5 15.8 14.3 15.6 1.1 0 1.3-1.4.3-1.8C13.8 15.6 10 11 8.8 4.3 8.5 2.6 5.7 2.5 5.5 4.2z',
      0.2,
    ),
    faint('M7.3 7.5c.9 5.3 3.8 8.9 8.7 10.5'),
  ],
  // A flash of lightning
  selenium: [shape('M13.5 2.5L5 13.5h6l-1 8 8.5-11.5h-6z', 0.2)],
  // A capsule lying down
  coq10: [
    shape('M7.2 7h9.6a5 5 0 0 1 0 10H7.2a5 5 0 0 1 0-10z', 0.15),
    faint('M8 9.2q1.3 1.4 0 2.8t0 2.8M12 9.2q1.3 1.4 0 2.8t0 2.8M16 9.2q1.3 1.4 0 2.8t0 2.8', 1.2),
  ],
  sodium: element('M5.5 16.5v-9l5.8 9v-9', `${circle(16, 14.3, 2.2)}M18.2 12v4.6`),
  phosphorus: element('M9.3 17V7h3.4a3.1 3.1 0 0 1 0 6.2H9.3'),
  copper: element(LETTER_C, 'M14.3 11.2v3.2a2.1 2.1 0 0 0 4.2 0v-3.2M18.5 11.2v5.4'),
  iodine: element('M12 7.3v9.4M9 7.3h6M9 16.7h6'),
  manganese: element(LETTER_M, 'M14.6 11.2v5.3M14.6 13.4a2 2.1 0 0 1 4 0v3.1'),
  chromium: element(LETTER_C, 'M14.8 11.2v5.3M14.8 13.8a2.7 2.7 0 0 1 3.5-2.5'),
  molybdenum: element(LETTER_M, circle(16.6, 14.2, 2.3)),
  chloride: element(LETTER_C, 'M15.5 7.3v9.2'),
  // A carrot
  vitamin_a: [
    shape('M3.5 20.5C4.3 15 6.2 11 8.7 8.7a4.7 4.7 0 0 1 6.6 6.6C13 17.8 9 19.7 3.5 20.5z', 0.22),
    line('M14.5 9.5c-.6-3 .5-5.3 2.9-6.5M14.5 9.5c3 .6 5.3-.5 6.5-2.9'),
    faint('M8.7 11.7l2.2 2.2M6.7 15.5l1.7 1.7'),
  ],
  // An almond
  vitamin_e: [
    shape(
      'M20 4c1 7-1 12.3-5.2 14.8-4.3 2.5-8.8 1-10.3-2.2-1.6-3.5.2-7.9 4.5-10.2C12 4.7 15.8 4 20 4z',
      0.22,
    ),
    faint('M16.8 7.3c-4.3 1.3-7.8 4.3-9.3 8.9', 1.2),
  ],
  // A head of lettuce
  vitamin_k1: [
    shape(
      'M12 2.3c2 0 3.1 1.5 2.9 3.2 2 .2 3 1.9 2.4 3.7 1.9.8 2.4 2.8 1.2 4.3 1.2 1.8.4 3.9-1.6 4.3-1 1.2-2.9 1.7-4.9 1.7s-3.9-.5-4.9-1.7c-2-.4-2.8-2.5-1.6-4.3-1.2-1.5-.7-3.5 1.2-4.3-.6-1.8.4-3.5 2.4-3.7-.2-1.7.9-3.2 2.9-3.2z',
    ),
    line('M12 7v14.8'),
    faint('M12 11.5l2.8-2M12 11.5l-2.8-2M12 16l3.5-2.3M12 16l-3.5-2.3'),
  ],
  // A mushroom
  vitamin_b3: [
    shape('M2.8 12a9.2 8.8 0 0 1 18.4 0c0 1-.7 1.7-1.7 1.7h-15c-1 0-1.7-.7-1.7-1.7z', 0.22),
    shape('M9 13.7v4.6a3 3 0 0 0 6 0v-4.6', 0.08),
    inner(`${circle(8.7, 9.3, 1.3)}${circle(14.5, 8, 1.6)}`),
  ],
  // Half an avocado
  vitamin_b5: [
    shape(
      'M12 2.3c2.6 0 3.7 2 4.2 4.6.5 2.5 3 4 3 7.8a7.2 7.2 0 0 1-14.4 0c0-3.8 2.5-5.3 3-7.8.5-2.6 1.6-4.6 4.2-4.6z',
    ),
    inner(circle(12, 14.5, 3)),
  ],
  // A fried egg
  vitamin_b7: [
    shape(
      'M8.3 4.7c2.5-2.2 6.7-1.7 8.3.9 1.2 2 3.9 2.7 4.3 5.6.4 3.1-2 4.3-3.4 6.3-1.9 2.7-4.8 3.7-7.8 2.8-3.1-.9-6.5-2.5-6.8-6.1-.2-2.7 1.7-3.7 2.3-5.7.4-1.4 1.7-2.6 3.1-3.8z',
      0.1,
    ),
    inner(circle(11.8, 11.8, 3.5)),
  ],
  // A block of butter
  saturated_fat: [
    shape('M2.5 10.5L9.5 6.5l12 3-7 4.2z', 0.35),
    shape('M2.5 10.5l12 3.2v5l-12-3.2zM14.5 13.7l7-4.2v5l-7 4.2z', 0.12),
  ],
  // An olive
  monounsaturated_fat: [
    shape(circle(10.5, 14.5, 6, 6.7), 0.22),
    line('M11.5 7.8c.5-2.2 1.8-3.9 3.9-5'),
    shape('M13 5.8c2.2-2 5-2.1 7.8-.8-1.9 2.3-5 2.9-7.8.8z'),
    inner(circle(10.5, 14.5, 1.5)),
  ],
  // A walnut
  polyunsaturated_fat: [
    shape(circle(12, 12, 8.3, 9.5)),
    line('M12 2.5v19', 1.2),
    faint('M8.7 6.5c-2.6 1.7.9 3.3-1 5.5s1.3 3.5.5 5.5M15.3 6.5c2.6 1.7-.9 3.3 1 5.5s-1.3 3.5-.5 5.5', 1.3),
  ],
  // A doughnut
  trans_fat: [
    shape(`${circle(12, 12, 9.3)}${circle(12, 12, 3)}`, 0.2),
    line('M6.5 9l1.3.9M14.7 5.8l-.5 1.5M18 13.5l-1.6.2M9.2 17.7l.7-1.4', 1.7),
  ],
  // A cube
  sugars: [
    shape('M12 2.8l8 4.5-8 4.5-8-4.5z', 0.35),
    shape('M4 7.3l8 4.5v9.4l-8-4.6zM20 7.3l-8 4.5v9.4l8-4.6z', 0.12),
  ],
  // A wrapped sweet
  added_sugars: [
    shape(circle(12, 12, 4.9), 0.22),
    shape('M7.3 10.5L2.5 7.5v9l4.8-3zM16.7 10.5l4.8-3v9l-4.8-3z', 0.12),
    faint('M9.7 14.5c.2-2.7 1.8-4.6 4.3-5.2', 1.3),
  ],
  // A lollipop
  sugar_alcohols: [
    shape(circle(14, 9.5, 7)),
    faint('M14 9.7a1.5 1.5 0 0 1 2.8.3 3.2 3.2 0 0 1-6.2.3 4.4 4.4 0 0 1 4.6-5.2', 1.3),
    line('M9 14.5l-5.5 6.5', 2),
  ],
  caffeine: [
    shape('M4.5 9.5h12v4.3a4.7 4.7 0 0 1-4.7 4.7H9.2a4.7 4.7 0 0 1-4.7-4.7z', 0.2),
    line('M16.5 10.8h1.3a2.5 2.5 0 0 1 0 5h-1.7'),
    line('M4 21.5h13'),
    faint('M8.5 7c-1-1.3 1-2.2 0-3.6M12.5 7c-1-1.3 1-2.2 0-3.6', 1.3),
  ],
  alcohol: [
    shape('M6.7 2.8h10.6l.5 5.2a5.8 5.8 0 0 1-11.6 0z'),
    faint('M6.5 7.5h11', 1.3),
    line('M12 13.8v7M8 21h8'),
  ],
};

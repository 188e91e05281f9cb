import { INCHES_PER_CM, LB_PER_KG, type HeightUnit, type WeightUnit } from '@/lib/settings/units';
import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';

interface Scale {
  first: number;
  last: number;
  step: number;
  /** Converts the stored cm or kg to the wheel's unit. `toStored` converts back. */
  toUnit(stored: number): number;
  toStored(value: number): number;
  label(value: number): string;
}

const same = (value: number) => value;

const HEIGHTS: Record<HeightUnit, Scale> = {
  cm: { first: 100, last: 220, step: 1, toUnit: same, toStored: same, label: String },
  in: {
    first: 48,
    last: 90,
    step: 1,
    toUnit: (cm) => cm * INCHES_PER_CM,
    toStored: (inches) => round(inches / INCHES_PER_CM),
    label: (inches) => `${Math.floor(inches / 12)}'${inches % 12}"`,
  },
};

const WEIGHTS: Record<WeightUnit, Scale> = {
  kg: { first: 30, last: 200, step: 0.1, toUnit: same, toStored: same, label: String },
  lb: {
    first: 66,
    last: 441,
    step: 0.5,
    toUnit: (kg) => kg * LB_PER_KG,
    toStored: (lb) => round(lb / LB_PER_KG, 1),
    label: String,
  },
};

const FORMER_WEIGHT: Scale = { first: 30, last: 120, step: 0.5, toUnit: same, toStored: same, label: String };

export interface BodyWheel {
  items: { value: number; label: string }[];
  /** The row nearest to the stored value. */
  opensAt: number;
  /**
   * The value to store for a chosen row. The row on which the wheel opened gives the stored value, with all its digits.
   */
  read(chosen: number): number;
}

/** The rows of each wheel that was opened so far. The longest has 1,701 rows. */
const made = new Map<Scale, BodyWheel['items']>();

function itemsOf(scale: Scale): BodyWheel['items'] {
  const { first, last, step, label } = scale;
  const known = made.get(scale);
  if (known) return known;
  const items = Array.from({ length: round((last - first) / step) + 1 }, (_, index) => {
    const value = round(first + index * step, 1);
    return { value, label: label(value) };
  });
  made.set(scale, items);
  return items;
}

function wheel(scale: Scale, stored: number | null, standard: number): BodyWheel {
  const items = itemsOf(scale);
  const nearest = round((scale.toUnit(stored ?? standard) - scale.first) / scale.step);
  const opensAt = items[clamp(nearest, 0, items.length - 1)].value;
  return {
    items,
    opensAt,
    read: (chosen) => (stored !== null && chosen === opensAt ? stored : scale.toStored(chosen)),
  };
}

/** Opens at 170 cm if there is no height. */
export const heightWheel = (unit: HeightUnit, cm: number | null): BodyWheel => wheel(HEIGHTS[unit], cm, 170);

/** Opens at 65 kg if there is no weight. */
export const weightWheel = (unit: WeightUnit, kg: number | null): BodyWheel => wheel(WEIGHTS[unit], kg, 65);

/** The wheel for the weight before the pregnancy. It opens at 55 kg if there is none. */
export const formerWeightWheel = (kg: number | null): BodyWheel => wheel(FORMER_WEIGHT, kg, 55);

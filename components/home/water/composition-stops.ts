import { clamp } from '@/lib/utils/clamp';
import {
  blendHueMid,
  HYDRATION_COLORS,
  HYDRATION_KINDS,
  type HydrationComposition,
  withLightness,
} from '@/lib/water/hydration';

/** Half the width in which one colour turns into the next, in points. */
const BLEND = 5;

/** The fill darkens from left to right. */
const lightnessAt = (place: number) => 0.6 - 0.18 * place;

export interface Stop {
  /** From 0 at the left end of the fill to 1 at its right end */
  at: number;
  color: string;
}

/** The gradient of a fill of this width, with a part for each source of water. Empty without any water. */
export function compositionStops(composition: HydrationComposition, width: number): Stop[] {
  const { total } = composition;
  const kinds = HYDRATION_KINDS.filter((kind) => composition[kind] > 0);
  const shares = kinds.map((kind) => composition[kind] / total);
  const blend = Math.min(BLEND / Math.max(1, width), (Math.min(...shares) / 2) * 0.9);

  const stops: Stop[] = [];
  let start = 0;
  kinds.forEach((kind, index) => {
    const end = start + shares[index];
    const next = kinds[index + 1];
    const from = index === 0 ? 0 : start + blend;
    const to = next ? end - blend : 1;
    const shade = (of: typeof kind, at: number) => withLightness(HYDRATION_COLORS[of], lightnessAt(at));
    stops.push({ at: from, color: shade(kind, from) }, { at: to, color: shade(kind, to) });
    if (next) stops.push({ at: end, color: blendHueMid(shade(kind, end), shade(next, end)) });
    start = end;
  });
  return stops.map(({ at, color }) => ({ at: clamp(at, 0, 1), color }));
}

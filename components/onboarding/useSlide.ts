import { Dimensions } from 'react-native';
import { cubicBezier, useReducedMotion } from 'react-native-reanimated';

import { type Direction, LEAVE_MS } from '@/lib/onboarding/place';

const ENTER_MS = 500;
const EASE_OUT = cubicBezier(0.215, 0.61, 0.355, 1);
const shift = 0.15 * Dimensions.get('window').width;

const away = (x: number) => ({ opacity: 0, transform: [{ translateX: x }] });
const HERE = { opacity: 1, transform: [{ translateX: 0 }] };
/** Forwards (1), a page enters from the right and leaves to the left. Backwards (-1), it is the other way round. */
const ENTER = { 1: { from: away(shift), to: HERE }, [-1]: { from: away(-shift), to: HERE } };
const LEAVE = { 1: { from: HERE, to: away(-shift) }, [-1]: { from: HERE, to: away(shift) } };

/** Style for a page that enters or leaves. Null without a direction and with reduced motion, when nothing moves. */
export function useSlide(leaves: boolean, direction: Direction | null) {
  const still = useReducedMotion();
  if (still || direction === null) return null;
  return {
    animationName: (leaves ? LEAVE : ENTER)[direction],
    animationDuration: leaves ? LEAVE_MS : ENTER_MS,
    animationTimingFunction: leaves ? ('ease-in-out' as const) : EASE_OUT,
    animationFillMode: 'both' as const,
  };
}

import { useReducedMotion } from 'react-native-reanimated';

/** A style under which one property glides to each new value. Under "reduce motion" it jumps there. */
export function useGlide(property: 'left' | 'width' | 'height' | 'backgroundColor', duration = 200) {
  const still = useReducedMotion();
  return {
    transitionProperty: property,
    transitionDuration: still ? 0 : duration,
    transitionTimingFunction: 'ease-out',
  } as const;
}

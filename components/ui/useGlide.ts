import { useReducedMotion } from 'react-native-reanimated';

/** A style that animates each change of one property. With "reduce motion" changes are immediate. */
export function useGlide(property: 'left' | 'width' | 'height' | 'backgroundColor', duration = 200) {
  const still = useReducedMotion();
  return {
    transitionProperty: property,
    transitionDuration: still ? 0 : duration,
    transitionTimingFunction: 'ease-out',
  } as const;
}

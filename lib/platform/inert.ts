import type { ViewProps } from 'react-native';

/** Props for a view that is laid out but cannot be used: no touch, no focus, no screen reader. */
export const inertProps: ViewProps = {
  pointerEvents: 'none',
  importantForAccessibility: 'no-hide-descendants',
  accessibilityElementsHidden: true,
};

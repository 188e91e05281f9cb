import type { ViewProps } from 'react-native';

/** For a view that is laid out but not there for the user: no touch, no focus, no screen reader. */
export const inertProps: ViewProps = {
  pointerEvents: 'none',
  importantForAccessibility: 'no-hide-descendants',
  accessibilityElementsHidden: true,
};

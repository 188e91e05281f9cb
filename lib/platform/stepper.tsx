import type { Ref } from 'react';
import { View, type ViewProps } from 'react-native';

export interface StepperProps extends ViewProps {
  ref?: Ref<View>;
  /** Moves the value by `by` steps. `-Infinity` means the first value, `Infinity` the last one. */
  onStep: (by: number) => void;
  /** Whether this is a slider, with higher values to the right. Otherwise it is a list, with the next value below. */
  slider?: boolean;
}

/** A control that moves in steps: by a screen reader's gestures on the phone, by keys in the browser. */
export function Stepper({ onStep, slider: _, ...props }: StepperProps) {
  return (
    <View
      accessible
      accessibilityRole="adjustable"
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => onStep(nativeEvent.actionName === 'increment' ? 1 : -1)}
      {...props}
    />
  );
}

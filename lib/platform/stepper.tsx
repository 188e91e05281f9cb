import type { Ref } from 'react';
import { View, type ViewProps } from 'react-native';

export interface StepperProps extends ViewProps {
  ref?: Ref<View>;
  /** Moves the value by so many steps; infinite for the first and the last one. */
  onStep: (by: number) => void;
  /** A slider, whose higher values are to the right. Otherwise a list, whose next value is below. */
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

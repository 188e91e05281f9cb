import { View, type ViewProps } from 'react-native';

export interface StepperProps extends ViewProps {
  /** Turned by so many steps; infinite for the first and the last value. */
  onStep: (by: number) => void;
  /** A track with more to the right, not a list with the next value below. */
  slider?: boolean;
}

/** A control that is turned up and down: by a screen reader's gestures here, by keys in the browser. */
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

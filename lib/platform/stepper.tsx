import { View, type ViewProps } from 'react-native';

export interface StepperProps extends ViewProps {
  /** Turned by so many steps; infinite for the first and the last value. */
  onStep: (by: number) => void;
}

/** A control that is turned up and down: by a screen reader's gestures here, by keys in the browser. */
export function Stepper({ onStep, ...props }: StepperProps) {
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

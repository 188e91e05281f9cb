import type { KeyboardEvent } from 'react';
import { View, type ViewProps } from 'react-native';

import type { StepperProps } from './stepper';

const STEPS: Record<string, number> = {
  ArrowDown: 1,
  ArrowUp: -1,
  PageDown: 10,
  PageUp: -10,
  End: Infinity,
  Home: -Infinity,
};

export function Stepper({ onStep, ...props }: StepperProps) {
  const keys = {
    onKeyDown: (event: KeyboardEvent) => {
      const by = STEPS[event.key];
      if (by === undefined) return;
      event.preventDefault();
      onStep(by);
    },
  } as ViewProps;
  return <View role="spinbutton" tabIndex={0} {...keys} {...props} />;
}

/*
 * Lets the keyboard move a value in the browser: a key is looked up in the table for a list or a
 * slider, and its signed step goes to `onStep`.
 */
import type { KeyboardEvent } from 'react';
import { View, type ViewProps } from 'react-native';

import type { StepperProps } from './stepper';

const ENDS = { End: Infinity, Home: -Infinity };
const LIST: Record<string, number> = { ArrowDown: 1, ArrowUp: -1, PageDown: 10, PageUp: -10, ...ENDS };
const TRACK: Record<string, number> = {
  ArrowRight: 1,
  ArrowUp: 1,
  ArrowLeft: -1,
  ArrowDown: -1,
  PageUp: 10,
  PageDown: -10,
  ...ENDS,
};

export function Stepper({ onStep, slider = false, ...props }: StepperProps) {
  const keys = {
    onKeyDown: (event: KeyboardEvent) => {
      const by = (slider ? TRACK : LIST)[event.key];
      if (by === undefined) return;
      // Without this, the arrow and page keys would scroll the page as well.
      event.preventDefault();
      onStep(by);
    },
  } as ViewProps;
  return <View role={slider ? 'slider' : 'spinbutton'} tabIndex={0} {...keys} {...props} />;
}

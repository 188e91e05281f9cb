import type { Ref } from 'react';
import type { View } from 'react-native';

export interface ButtonState {
  disabled: boolean;
  /** Takes no presses for the moment. */
  busy: boolean;
}

/** For a button that may take no presses while it has the focus. Android leaves it there. */
export const useKeptFocus = (_state: ButtonState): Ref<View> | undefined => undefined;

import type { Ref } from 'react';
import type { View } from 'react-native';

export interface ButtonState {
  disabled: boolean;
  /** Whether the button takes no presses for the moment. */
  busy: boolean;
}

/**
 * A ref for a button that may become disabled or busy while it has the focus. Android leaves the focus there by itself.
 */
export const useKeptFocus = (_state: ButtonState): Ref<View> | undefined => undefined;

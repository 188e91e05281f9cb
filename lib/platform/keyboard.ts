import { Keyboard } from 'react-native';

/** Props for a field that Enter submits without leaving it. */
export const staysOnSubmit = { submitBehavior: 'submit' } as const;

/** Props for a field that changes what is typed, for instance to keep it short. */
export const corrected = (correct: (text: string) => string, onText: (text: string) => void) => ({
  onChangeText: (text: string) => onText(correct(text)),
});

export const dismissKeyboard = (): void => Keyboard.dismiss();

/** Calls back with how far the on-screen keyboard reaches above the system's bar at the bottom edge, 0 when it hides. */
export function onKeyboardHeight(listener: (height: number) => void): () => void {
  const shown = Keyboard.addListener('keyboardDidShow', (event) => listener(event.endCoordinates.height));
  const hidden = Keyboard.addListener('keyboardDidHide', () => listener(0));
  // Open already, for the field of the view beneath.
  const open = Keyboard.metrics();
  if (open) listener(open.height);
  return () => {
    shown.remove();
    hidden.remove();
  };
}

import { Keyboard, type ScrollView, TextInput, type View } from 'react-native';

import { wait } from '@/lib/utils/wait';

/** Props for a field that keeps the focus when Enter submits it. */
export const staysOnSubmit = { submitBehavior: 'submit' } as const;

/** Props for a list that hides the keyboard when it is dragged. */
export const hidesKeyboardOnDrag = { keyboardDismissMode: 'on-drag' } as const;

/** Props for a field that changes what is typed, for instance to keep it short. */
export const corrected = (correct: (text: string) => string, onText: (text: string) => void) => ({
  onChangeText: (text: string) => onText(correct(text)),
});

export const dismissKeyboard = (): void => Keyboard.dismiss();

/** Some fields store their text when they lose the focus, which the system reports a moment later. */
const BLUR_MS = 100;

/** Takes the focus from the field in use. Resolves once that field has stored its text. */
export async function leaveField(): Promise<void> {
  if (!TextInput.State.currentlyFocusedInput()) return;
  Keyboard.dismiss();
  await wait(BLUR_MS);
}

/**
 * Scrolls to the field in use after its page has made room for the keyboard. Android's scroll views do this themselves.
 */
export const showFieldInUse = (_page: View | null): void => {};

/** The top of a tall field stays at least this far below the top of its scroll view, in points. */
const FIELD_MARGIN = 8;

/** While the keyboard is open, scrolls until the field in use ends `end` points below the top of the scroll view. */
export function showBelowField(scroller: ScrollView | null, content: View | null, end: number): void {
  if (!content || !Keyboard.isVisible()) return;
  // A field outside of this content cannot be measured in it.
  TextInput.State.currentlyFocusedInput()?.measureLayout(content, (_x, top, _width, height) =>
    scroller?.scrollTo({ y: Math.max(0, top - Math.max(FIELD_MARGIN, end - height)) }),
  );
}

/**
 * Calls the listener with the height of the on-screen keyboard above the system's bottom bar, and with 0 when it hides.
 */
export function onKeyboardHeight(listener: (height: number) => void): () => void {
  const shown = Keyboard.addListener('keyboardDidShow', (event) => listener(event.endCoordinates.height));
  const hidden = Keyboard.addListener('keyboardDidHide', () => listener(0));
  // The keyboard may already be open for a field of the view beneath.
  const open = Keyboard.metrics();
  if (open) listener(open.height);
  return () => {
    shown.remove();
    hidden.remove();
  };
}

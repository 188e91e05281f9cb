import type { TextInputProps, View } from 'react-native';

export const staysOnSubmit = { blurOnSubmit: false };

/** None: here every scroll would count, also the browser's own, which follows the field while somebody types. */
export const hidesKeyboardOnDrag = {};

/** Unfinished pinyin stays as it is: it is longer than the characters it becomes. */
export const corrected = (
  correct: (text: string) => string,
  onText: (text: string) => void,
): TextInputProps => ({
  onChange: (event) => {
    const { isComposing } = event.nativeEvent as unknown as InputEvent;
    const field = event.target as unknown as HTMLInputElement;
    onText(isComposing ? field.value : correct(field.value));
    if (isComposing)
      field.addEventListener('compositionend', () => onText(correct(field.value)), { once: true });
  },
});

export function dismissKeyboard(): void {
  (document.activeElement as HTMLElement | null)?.blur();
}

/** Leaves the focus on a button, from where people go on by keyboard. */
export async function leaveField(): Promise<void> {
  if (document.activeElement?.matches('input, textarea')) dismissKeyboard();
}

export function showFieldInUse(page: View | null): void {
  const frame = page as unknown as HTMLElement | null;
  const field = document.activeElement;
  if (!field || !frame?.contains(field)) return;
  // The browser may have moved the whole page up for the field before there was room.
  frame.scrollIntoView();
  field.scrollIntoView({ block: 'nearest' });
}

/** Nothing: browsers scroll to the field by themselves, also later. */
export const showBelowField = (): void => {};

/** The browser tells nothing of its keyboard but a smaller visible part of the page. */
export function onKeyboardHeight(listener: (height: number) => void): () => void {
  const viewport = typeof window === 'undefined' ? null : window.visualViewport;
  if (!viewport) return () => {};
  let last = 0;
  const measure = () => {
    const covered = Math.round(window.innerHeight - viewport.height * viewport.scale);
    // Address bars come and go by some 60 points; no keyboard is that low.
    const height = covered > 120 ? covered : 0;
    if (height !== last) listener((last = height));
  };
  measure();
  viewport.addEventListener('resize', measure);
  return () => viewport.removeEventListener('resize', measure);
}

import type { TextInputProps, View } from 'react-native';

export const staysOnSubmit = { blurOnSubmit: false };

/**
 * Empty, because in a browser every scroll would hide the keyboard, even the browser's own scrolling to the field in
 * use.
 */
export const hidesKeyboardOnDrag = {};

/** Unfinished pinyin is not corrected, because it is longer than the characters that replace it. */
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

/** Only text fields lose the focus. A focused button keeps it, so that the user can go on from there by keyboard. */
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

/** Does nothing: browsers keep the field in view by themselves. */
export const showBelowField = (): void => {};

/** Browsers do not report the keyboard, only that the visible part of the page has become smaller. */
export function onKeyboardHeight(listener: (height: number) => void): () => void {
  const viewport = typeof window === 'undefined' ? null : window.visualViewport;
  if (!viewport) return () => {};
  let last = 0;
  const measure = () => {
    const covered = Math.round(window.innerHeight - viewport.height * viewport.scale);
    // Address bars take some 60 points when they appear. Every keyboard is higher than 120.
    const height = covered > 120 ? covered : 0;
    if (height !== last) listener((last = height));
  };
  measure();
  viewport.addEventListener('resize', measure);
  return () => viewport.removeEventListener('resize', measure);
}

import { type Ref, useLayoutEffect, useRef } from 'react';
import type { View } from 'react-native';

import type { ButtonState } from './kept-focus';

const STOPS = 'button:enabled, input:enabled, textarea:enabled, a[href], [tabindex="0"]';

function focusBefore(button: HTMLElement) {
  const before = [...document.querySelectorAll<HTMLElement>(STOPS)].filter(
    (stop) =>
      stop.compareDocumentPosition(button) & Node.DOCUMENT_POSITION_FOLLOWING &&
      !stop.closest('[inert]') &&
      stop.checkVisibility(),
  );
  before.at(-1)?.focus({ preventScroll: true });
}

/**
 * Browsers take the focus from a disabled button, and screen readers start again at the top of the page. The button
 * gets the focus back when it is no longer busy. If it stays disabled, the control before it gets the focus.
 */
export function useKeptFocus({ disabled, busy }: ButtonState): Ref<View> {
  const ref = useRef<View>(null);
  const lost = useRef(false);
  useLayoutEffect(() => {
    const button = ref.current;
    if (!(button instanceof HTMLButtonElement)) return;
    const onBlur = () => {
      lost.current = button.disabled;
    };
    button.addEventListener('blur', onBlur);
    return () => button.removeEventListener('blur', onBlur);
  }, []);
  useLayoutEffect(() => {
    const button = ref.current;
    if (busy || !lost.current || !(button instanceof HTMLElement)) return;
    lost.current = false;
    if (document.activeElement !== document.body) return;
    if (disabled) focusBefore(button);
    else button.focus({ preventScroll: true });
  }, [disabled, busy]);
  return ref;
}

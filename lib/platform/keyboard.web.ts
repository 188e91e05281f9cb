export const staysOnSubmit = { blurOnSubmit: false };

export function dismissKeyboard(): void {
  (document.activeElement as HTMLElement | null)?.blur();
}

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

const CHOICES = '[role=checkbox], [role=radio], [role=switch], [role=tab]';

/** Without it the space key presses only our buttons. */
export function enableSpaceKey(): void {
  if (typeof document === 'undefined') return;
  document.addEventListener('keydown', (event) => {
    const { target } = event;
    if (event.key !== ' ' || !(target instanceof HTMLElement) || !target.matches(CHOICES)) return;
    // Otherwise the page scrolls.
    event.preventDefault();
    if (!event.repeat) target.click();
  });
}

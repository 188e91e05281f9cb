const CHOICES = '[role=checkbox], [role=radio], [role=switch], [role=tab]';

/** Without it the space key presses only our buttons. */
export function enableSpaceKey(): void {
  if (typeof document === 'undefined') return;
  const press = (event: KeyboardEvent) => {
    const { target } = event;
    if (event.key !== ' ' || !(target instanceof HTMLElement) || !target.matches(CHOICES)) return;
    // Otherwise the page scrolls.
    event.preventDefault();
    if (!event.repeat) target.click();
  };
  // On the way down: the windows above the page keep their events to themselves.
  document.addEventListener('keydown', press, { capture: true });
}

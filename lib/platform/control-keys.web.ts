const CHOICES = '[role=checkbox], [role=radio], [role=switch], [role=tab]';
/** Browsers follow only links that have an address. */
const LINKS = '[role=link]:not([href])';

/** Without it the space key presses only our buttons, and no key our links. */
export function enableControlKeys(): void {
  if (typeof document === 'undefined') return;
  const press = (event: KeyboardEvent) => {
    const { key, target } = event;
    if (!(target instanceof HTMLElement)) return;
    if (!(key === ' ' && target.matches(CHOICES)) && !(key === 'Enter' && target.matches(LINKS))) return;
    // Otherwise the page scrolls.
    event.preventDefault();
    if (!event.repeat) target.click();
  };
  // On the way down: the windows above the page keep their events to themselves.
  document.addEventListener('keydown', press, { capture: true });
}

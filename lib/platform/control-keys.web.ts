const CHOICES = '[role=checkbox], [role=radio], [role=switch], [role=tab]';
/** Links without an address, which browsers do not open by the Enter key. */
const LINKS = '[role=link]:not([href])';

/** Without this function the space key would press only buttons, and the Enter key would not open `LINKS`. */
export function enableControlKeys(): void {
  if (typeof document === 'undefined') return;
  const press = (event: KeyboardEvent) => {
    const { key, target } = event;
    if (!(target instanceof HTMLElement)) return;
    if (!(key === ' ' && target.matches(CHOICES)) && !(key === 'Enter' && target.matches(LINKS))) return;
    // Otherwise the space key would also scroll the page.
    event.preventDefault();
    if (!event.repeat) target.click();
  };
  // Listens in the capture phase, because the windows above the page stop their events from bubbling up.
  document.addEventListener('keydown', press, { capture: true });
}

const TICKED = '[role=checkbox], [role=radio], [role=switch], [role=tab]';

/** Of our controls the space key presses only buttons by itself. People tick boxes with it, too. */
export function letSpaceTick(): void {
  if (typeof document === 'undefined') return;
  document.addEventListener('keydown', (event) => {
    const { target } = event;
    if (event.key !== ' ' || !(target instanceof HTMLElement) || !target.matches(TICKED)) return;
    // Else it would scroll the page.
    event.preventDefault();
    if (!event.repeat) target.click();
  });
}

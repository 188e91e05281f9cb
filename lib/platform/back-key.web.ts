const listeners: (() => boolean)[] = [];

function onKeyUp(event: KeyboardEvent) {
  if (event.key !== 'Escape') return;
  // An open dialog or sheet handles the key itself. As on the phone, the views beneath it do not get it.
  if (document.querySelector('[aria-modal="true"]')) return;
  // The newest view is on top, so its listener comes first.
  const handled = [...listeners].reverse().some((listener) => listener());
  // Otherwise a dialog that the listener has opened would get the same press and close again.
  if (handled) event.stopPropagation();
}

/** In the browser the Escape key closes what the back button would close. */
export function onBackKey(listener: () => boolean): () => void {
  if (typeof document === 'undefined') return () => {};
  const own = () => listener();
  if (listeners.length === 0) document.addEventListener('keyup', onKeyUp, true);
  listeners.push(own);
  return () => {
    const at = listeners.indexOf(own);
    if (at >= 0) listeners.splice(at, 1);
    if (listeners.length === 0) document.removeEventListener('keyup', onKeyUp, true);
  };
}

const listeners: (() => boolean)[] = [];

function onKeyUp(event: KeyboardEvent) {
  if (event.key !== 'Escape') return;
  // Dialogs and sheets close by themselves, and as on the phone nothing beneath them hears of it.
  if (document.querySelector('[aria-modal="true"]')) return;
  // The newest view lies on top: it answers first.
  const dealtWith = [...listeners].reverse().some((listener) => listener());
  // A dialog that the answer has opened must not take the same press and close again.
  if (dealtWith) event.stopPropagation();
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

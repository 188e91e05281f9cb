const listeners: (() => boolean)[] = [];

function onKeyDown(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.defaultPrevented) return;
  // The newest view lies on top: it answers first.
  for (const listener of [...listeners].reverse()) {
    if (listener()) {
      event.preventDefault();
      return;
    }
  }
}

/** In the browser the Escape key closes what the back button would close. */
export function onBackKey(listener: () => boolean): () => void {
  if (typeof document === 'undefined') return () => {};
  const own = () => listener();
  if (listeners.length === 0) document.addEventListener('keydown', onKeyDown);
  listeners.push(own);
  return () => {
    const at = listeners.indexOf(own);
    if (at >= 0) listeners.splice(at, 1);
    if (listeners.length === 0) document.removeEventListener('keydown', onKeyDown);
  };
}

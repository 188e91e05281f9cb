/** An event without a key means that the whole store was cleared. */
export function onOtherTab(key: string, listener: () => void): void {
  if (typeof window === 'undefined') return;
  window.addEventListener('storage', (event) => {
    if (event.key === key || event.key === null) listener();
  });
}

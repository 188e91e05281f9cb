import type { ViewStyle } from 'react-native';

/** Without this style the browser would scroll and cancel the touch for all other views. */
export const pullableAtTop = { touchAction: 'pan-x pan-down' } as ViewStyle;

export function swallowClick(): void {
  const swallow = (event: Event) => {
    event.stopPropagation();
    event.preventDefault();
  };
  document.addEventListener('click', swallow, { capture: true, once: true });
  // If the release causes a click, the click follows at once.
  setTimeout(() => document.removeEventListener('click', swallow, { capture: true }));
}

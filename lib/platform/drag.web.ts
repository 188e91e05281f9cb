import type { ViewStyle } from 'react-native';

/** Without it the browser scrolls with the touch and cancels it for all other views. */
export const pullableAtTop = { touchAction: 'pan-x pan-down' } as ViewStyle;

export function swallowClick(): void {
  const swallow = (event: Event) => {
    event.stopPropagation();
    event.preventDefault();
  };
  document.addEventListener('click', swallow, { capture: true, once: true });
  // The click follows the release at once, if it comes at all.
  setTimeout(() => document.removeEventListener('click', swallow, { capture: true }));
}

import type { Haptic } from './haptics';

const duration: Record<Haptic, number> = {
  light: 10,
  medium: 18,
  heavy: 28,
  selection: 6,
  success: 20,
  warning: 30,
  error: 40,
};

export function haptic(kind: Haptic): void {
  // Browsers refuse to vibrate, with a warning, before the first touch of the page.
  if (typeof navigator === 'undefined' || !navigator.userActivation?.hasBeenActive) return;
  navigator.vibrate?.(duration[kind]);
}

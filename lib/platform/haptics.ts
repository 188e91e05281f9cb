/*
 * Plays short vibrations: `haptic` looks up the effect for a kind and starts it without waiting
 * for its end.
 */
import * as Haptics from 'expo-haptics';

export type Haptic = 'light' | 'medium' | 'heavy' | 'selection' | 'success' | 'warning' | 'error';

/**
 * The values are functions, so nothing vibrates until one is called. A new kind does not compile
 * without an entry here.
 */
const play: Record<Haptic, () => Promise<void>> = {
  light: () => Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light),
  medium: () => Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Medium),
  heavy: () => Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Heavy),
  selection: () => Haptics.selectionAsync(),
  success: () => Haptics.notificationAsync(Haptics.NotificationFeedbackType.Success),
  warning: () => Haptics.notificationAsync(Haptics.NotificationFeedbackType.Warning),
  error: () => Haptics.notificationAsync(Haptics.NotificationFeedbackType.Error),
};

/** Vibrates briefly under the finger. Does nothing on phones without a vibration motor. */
export function haptic(kind: Haptic): void {
  // A failed vibration is dropped, since callers get no promise to handle.
  play[kind]().catch(() => {});
}

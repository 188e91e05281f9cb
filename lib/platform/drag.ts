import type { ViewStyle } from 'react-native';

/**
 * On the content of a list that rests at its top: leaves a downward drag to the view around the list.
 * The phone settles that between the two gestures by itself.
 */
export const pullableAtTop: ViewStyle = {};

/** Keeps the release of a drag from counting as a press on what lay under the finger; the phone does so by itself. */
export function swallowClick(): void {}

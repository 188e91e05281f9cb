import type { ViewStyle } from 'react-native';

/**
 * Style for the content of a list that is scrolled to its top, so that the view around the list gets downward drags. On
 * the phone the two gestures settle this by themselves.
 */
export const pullableAtTop: ViewStyle = {};

/** Keeps the release of a drag from also pressing the view under the finger. Only browsers need it. */
export function swallowClick(): void {}

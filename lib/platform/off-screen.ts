import type { ViewStyle } from 'react-native';

/** A style for the rows of a long list, with their height. The phone only paints what is on the screen anyway. */
export const restsOffScreen = (_height: number): ViewStyle => ({});

/** Props for such a list: rows are mounted while they are about a screen's height or less away. */
export const rowsAround = { windowSize: 3 };

import type { ViewStyle } from 'react-native';

/**
 * Style for the rows of a long list, which lets the browser skip rows outside the screen. `height` is that of a row in
 * points. The phone skips such rows by itself.
 */
export const restsOffScreen = (_height: number): ViewStyle => ({});

/** Props for a long list: rows are mounted while they are at most about one screen height away. */
export const rowsAround = { windowSize: 3 };

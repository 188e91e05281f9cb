import type { ViewStyle } from 'react-native';

/**
 * Without this style the browser would lay out and paint the whole list. Screen readers and the keyboard still find all
 * rows.
 */
export const restsOffScreen = (height: number) =>
  ({ contentVisibility: 'auto', containIntrinsicBlockSize: `auto ${height}px` }) as ViewStyle;

/** Empty, so that all rows stay mounted for screen readers and the keyboard. */
export const rowsAround = {};

import type { ViewStyle } from 'react-native';

/** Without it the browser lays out and paints the whole list. Screen readers and the keyboard find all rows. */
export const restsOffScreen = (height: number) =>
  ({ contentVisibility: 'auto', containIntrinsicBlockSize: `auto ${height}px` }) as ViewStyle;

/** All rows stay mounted, for the same reason. */
export const rowsAround = {};

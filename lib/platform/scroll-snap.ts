import type { PressableProps, ScrollViewProps, ViewStyle } from 'react-native';

/** Props for a row of items of this width that comes to rest with one of them in its middle. */
export const snapsToItems = (
  width: number,
): Pick<ScrollViewProps, 'snapToInterval' | 'decelerationRate' | 'style'> => ({
  snapToInterval: width,
  decelerationRate: 'fast',
});

/** Style for each item of the row. */
export const snapItem: ViewStyle = {};

/** Props for each item of the row, which is a button. */
export const snapStop = (_chosen: boolean): Pick<PressableProps, 'tabIndex'> => ({});

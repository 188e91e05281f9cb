import type { PressableProps, ScrollViewProps, ViewStyle } from 'react-native';

/** Props for a row of items of this width that comes to rest with one of them in its middle. */
export const snapsToItems = (
  width: number,
): Pick<ScrollViewProps, 'snapToInterval' | 'decelerationRate' | 'style'> => ({
  snapToInterval: width,
  decelerationRate: 'fast',
});

/** Of each item. */
export const snapItem: ViewStyle = {};

/** Of each item, which is a button. */
export const snapStop = (_chosen: boolean): Pick<PressableProps, 'tabIndex'> => ({});

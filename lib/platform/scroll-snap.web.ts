import type { PressableProps, ScrollViewProps, ViewStyle } from 'react-native';

/** `snapToInterval` does nothing in a browser, so CSS does the snapping. */
export const snapsToItems = (): Pick<ScrollViewProps, 'style'> => ({
  style: { scrollSnapType: 'x mandatory' } as ViewStyle,
});

export const snapItem = { scrollSnapAlign: 'center' } as ViewStyle;

/**
 * If the Tab key stopped at every item, it would scroll the row and so change the choice. It stops only at the chosen
 * item, and the arrow keys scroll to the others.
 */
export const snapStop = (chosen: boolean): Pick<PressableProps, 'tabIndex'> => ({
  tabIndex: chosen ? 0 : -1,
});

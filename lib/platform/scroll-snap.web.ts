import type { PressableProps, ScrollViewProps, ViewStyle } from 'react-native';

/** `snapToInterval` does nothing in a browser, which has a way of its own. */
export const snapsToItems = (): Pick<ScrollViewProps, 'style'> => ({
  style: { scrollSnapType: 'x mandatory' } as ViewStyle,
});

export const snapItem = { scrollSnapAlign: 'center' } as ViewStyle;

/**
 * The Tab key would scroll the row, and so choose the last item on its way past. It stops at the chosen one only, from
 * where the arrow keys scroll to the others.
 */
export const snapStop = (chosen: boolean): Pick<PressableProps, 'tabIndex'> => ({
  tabIndex: chosen ? 0 : -1,
});

import type { ScrollViewProps, ViewStyle } from 'react-native';

/** `snapToInterval` does nothing in a browser, which has a way of its own. */
export const snapsToItems = (): Pick<ScrollViewProps, 'style'> => ({
  style: { scrollSnapType: 'x mandatory' } as ViewStyle,
});

export const snapItem = { scrollSnapAlign: 'center' } as ViewStyle;

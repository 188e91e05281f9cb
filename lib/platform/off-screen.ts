import type { ViewStyle } from 'react-native';

/** A style for the rows of a long list, with their height. The phone only paints what is on the screen anyway. */
export const restsOffScreen = (_height: number): ViewStyle => ({});

/*
 * Gives a view the image role, whose children browsers hide from screen readers.
 */
import type { ViewProps } from 'react-native';

export const oneThing: ViewProps = { role: 'img' };

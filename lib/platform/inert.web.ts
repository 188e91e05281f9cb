/*
 * Disables a view and everything inside it through the browser's `inert` attribute.
 */
import type { ViewProps } from 'react-native';

export const inertProps = { inert: true, 'aria-hidden': true } as ViewProps;

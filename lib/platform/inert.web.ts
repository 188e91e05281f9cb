import type { ViewProps } from 'react-native';

export const inertProps = { inert: true } as ViewProps;

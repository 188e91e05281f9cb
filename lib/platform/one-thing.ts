import type { ViewProps } from 'react-native';

/** Props for a view whose `aria-label` replaces its whole content for screen readers. */
export const oneThing: ViewProps = { accessible: true };

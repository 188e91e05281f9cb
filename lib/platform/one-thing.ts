import type { ViewProps } from 'react-native';

/** For a view with an `aria-label` that stands for all that is in it. */
export const oneThing: ViewProps = { accessible: true };

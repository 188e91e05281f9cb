import type { ViewProps } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { reportTouch } from './outside-touch';

/** Gestures work only inside this view. Each window of the system, such as a modal, needs its own. */
export function GestureRoot(props: ViewProps) {
  return <GestureHandlerRootView onTouchStart={reportTouch} {...props} />;
}

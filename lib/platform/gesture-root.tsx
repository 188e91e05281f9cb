import type { ViewProps } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { reportTouch } from './outside-touch';

/**
 * Every window of the system (the app, each modal) needs one around its content, or gestures are not heard
 * there.
 */
export function GestureRoot(props: ViewProps) {
  return <GestureHandlerRootView onTouchStart={reportTouch} {...props} />;
}

/** Every window of the system (the app, each modal) needs one around its content, or gestures are not heard there. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';

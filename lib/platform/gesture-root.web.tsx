/** In the browser gestures work without it, so that the start need not load their library. */
export { View as GestureRoot } from 'react-native';

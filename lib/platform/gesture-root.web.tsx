/** A page hears gestures everywhere, and need not load the library for a start without them. */
export { View as GestureRoot } from 'react-native';

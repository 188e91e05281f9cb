/** In the browser gestures work without a root view. A plain view avoids loading their library at the start. */
export { View as GestureRoot } from 'react-native';

/** Lets the keyboard press controls for which react-native-web handles no keys. Only browsers need it. */
export function enableControlKeys(): void {}

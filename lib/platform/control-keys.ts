/** Lets the keyboard press what react-native-web leaves out. Only browsers need it. */
export function enableControlKeys(): void {}

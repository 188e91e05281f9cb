import { BackHandler } from 'react-native';

/** Listens to the system's back button. The newest listener comes first, and ends the press by `true`. */
export function onBackKey(listener: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}

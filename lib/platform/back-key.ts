import { BackHandler } from 'react-native';

/** The system back button, newest listener first. A listener that returns true has dealt with the press. */
export function onBackKey(listener: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}

import { BackHandler } from 'react-native';

/**
 * Listens to the system's back button. The newest listener is called first. If it returns true, older ones are not
 * called.
 */
export function onBackKey(listener: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}

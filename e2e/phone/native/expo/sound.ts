/*
 * Lets code that plays audio run silently: the player's controls do nothing, and seeking gives a
 * promise of null.
 */
import { quiet } from '../module';
import type { MakeModules } from './index';

/** expo-audio, without any sound. */
export const sound: MakeModules = (app, { SharedObject }) => {
  class AudioPlayer extends SharedObject {
    play() {}
    pause() {}
    remove() {}
    seekTo() {
      return app.promise(async () => null);
    }
  }
  return {
    ExpoAudio: { classes: { AudioPlayer }, functions: quiet() },
  };
};

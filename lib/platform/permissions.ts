/**
 * - denied: refused, but the next request shows the system's question again
 * - blocked: the system asks no more; only its settings page helps (`openAppSettings`).
 *   Android says so too when the user closed its question with the back key
 */
export type AccessState = 'granted' | 'denied' | 'blocked' | 'undetermined';
export type AccessKind = 'camera' | 'microphone';

interface SystemAnswer {
  granted: boolean;
  status: string;
  canAskAgain: boolean;
}

function stateOf({ granted, status, canAskAgain }: SystemAnswer): AccessState {
  if (granted) return 'granted';
  if (status === 'undetermined') return 'undetermined';
  return canAskAgain ? 'denied' : 'blocked';
}

// React Native's own permission calls cannot tell "never asked" from "blocked"; this package remembers
// across starts that it asked.
const loadCamera = async () => (await import('expo-camera')).Camera;

export const permissions = {
  async get(kind: AccessKind): Promise<AccessState> {
    const camera = await loadCamera();
    return stateOf(
      await (kind === 'camera' ? camera.getCameraPermissionsAsync() : camera.getMicrophonePermissionsAsync()),
    );
  },

  /** Shows the system's question, unless the answer is settled already. */
  async request(kind: AccessKind): Promise<AccessState> {
    const camera = await loadCamera();
    return stateOf(
      await (kind === 'camera'
        ? camera.requestCameraPermissionsAsync()
        : camera.requestMicrophonePermissionsAsync()),
    );
  },
};

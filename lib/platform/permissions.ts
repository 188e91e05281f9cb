/**
 * - denied: refused, but the next request shows the system's question again
 * - blocked: the system asks no more; only its settings page helps (`openAppSettings`).
 *   Android also says so after the back key closed its question, so `request` once more before you lead there
 */
export type AccessState = 'granted' | 'denied' | 'blocked' | 'undetermined';
export type AccessKind = 'camera' | 'microphone';

const NAMES = { camera: 'Camera', microphone: 'Microphone' } as const;

async function ask(action: 'get' | 'request', kind: AccessKind): Promise<AccessState> {
  // React Native's own permission calls cannot tell "never asked" from "blocked"; this package remembers
  // across starts that it asked.
  const { Camera } = await import('expo-camera');
  const { granted, status, canAskAgain } = await Camera[`${action}${NAMES[kind]}PermissionsAsync`]();
  if (granted) return 'granted';
  if (status === 'undetermined') return 'undetermined';
  return canAskAgain ? 'denied' : 'blocked';
}

export const permissions = {
  get: (kind: AccessKind): Promise<AccessState> => ask('get', kind),

  /** Shows the system's question, unless the answer is settled already. */
  async request(kind: AccessKind): Promise<AccessState> {
    // Android may answer even for what is granted through a page of its own. The app then counts as in the
    // background for a moment, where all that listens and speaks stops.
    const known = await ask('get', kind);
    return known === 'granted' ? known : ask('request', kind);
  },
};

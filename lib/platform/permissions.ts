/**
 * - denied: refused, but the next request shows the system's question again
 * - blocked: the system no longer asks; only its settings page helps (`openAppSettings`). Android also
 *   reports this after the back key closed its question: `request` once more before you open the settings
 */
export type AccessState = 'granted' | 'denied' | 'blocked' | 'undetermined';
export type AccessKind = 'camera' | 'microphone';

const NAMES = { camera: 'Camera', microphone: 'Microphone' } as const;

async function ask(action: 'get' | 'request', kind: AccessKind): Promise<AccessState> {
  // React Native's own permission calls do not distinguish "never asked" from "blocked". This package remembers whether
  // it has asked.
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
    // Android may open a page of its own even for a granted permission. That puts the app in the background for a
    // moment, which stops speech input and output.
    const known = await ask('get', kind);
    return known === 'granted' ? known : ask('request', kind);
  },
};

import type { AccessKind, AccessState } from './permissions';

/** A page that was refused cannot ask again: only the browser's site settings help. */
const STATES: Record<PermissionState, AccessState> = {
  granted: 'granted',
  denied: 'blocked',
  prompt: 'undetermined',
};

export const permissions = {
  async get(kind: AccessKind): Promise<AccessState> {
    if (!navigator.mediaDevices) return 'blocked';
    try {
      return STATES[(await navigator.permissions.query({ name: kind })).state];
    } catch {
      // Some browsers do not support this query for the camera and the microphone.
      return 'undetermined';
    }
  },

  async request(kind: AccessKind): Promise<AccessState> {
    const known = await permissions.get(kind);
    if (known !== 'undetermined') return known;
    try {
      const stream = await navigator.mediaDevices.getUserMedia({
        [kind === 'camera' ? 'video' : 'audio']: true,
      });
      for (const track of stream.getTracks()) track.stop();
      return 'granted';
    } catch (error) {
      // There is no such device, so another request would not help.
      if (error instanceof DOMException && error.name === 'NotFoundError') return 'blocked';
      // If the permission is still undetermined, the user has closed the question without an answer.
      const now = await permissions.get(kind);
      return now === 'undetermined' ? 'denied' : now;
    }
  },
};

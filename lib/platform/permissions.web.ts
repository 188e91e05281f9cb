import type { AccessKind, AccessState } from './permissions';

/** A page that was refused can never ask again by itself: the browser's site settings decide. */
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
      // Some browsers do not tell these two; asking does.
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
      // Where there is no such device, asking again is no use.
      if (error instanceof DOMException && error.name === 'NotFoundError') return 'blocked';
      // Closing the question without an answer leaves it open.
      const now = await permissions.get(kind);
      return now === 'undetermined' ? 'denied' : now;
    }
  },
};

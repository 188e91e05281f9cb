import { onUserCachesCleared } from '@/lib/auth/user-cache';
import { kv } from '@/lib/kv';
import { syncPrefToServer } from '@/lib/user-prefs';

/** No photo goes to the AI before the user has agreed to it once. Holds "true" then; a "no" is never kept. */
export const PHOTO_AI_CONSENT_KEY = 'photo_ai_consent_v1';

let answerPending: ((granted: boolean) => void) | null = null;
let present: ((visible: boolean) => void) | null = null;

export const hasPhotoAIConsent = (): boolean => kv.get(PHOTO_AI_CONSENT_KEY) === 'true';

export function grantPhotoAIConsent(): void {
  kv.set(PHOTO_AI_CONSENT_KEY, 'true');
  syncPrefToServer(PHOTO_AI_CONSENT_KEY, 'true');
}

function settle(granted: boolean): void {
  const answer = answerPending;
  answerPending = null;
  answer?.(granted);
}

/** Asks the user, unless they have agreed before. Of two open questions the older is answered with "no". */
export function requestPhotoAIConsent(): Promise<boolean> {
  if (hasPhotoAIConsent()) return Promise.resolve(true);
  settle(false);
  return new Promise((resolve) => {
    answerPending = resolve;
    present?.(true);
  });
}

/** The user's answer. */
export function resolvePhotoAIConsent(granted: boolean): void {
  if (granted) grantPhotoAIConsent();
  present?.(false);
  settle(granted);
}

// The next user must not find the question that the last one left open.
onUserCachesCleared(() => resolvePhotoAIConsent(false));

/** For the one view that shows the question. A question asked before that view was mounted shows at once. */
export function subscribePhotoAIConsent(presenter: (visible: boolean) => void): () => void {
  present = presenter;
  if (answerPending) presenter(true);
  return () => {
    if (present === presenter) present = null;
  };
}

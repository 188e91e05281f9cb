import { onUserCachesCleared } from '@/lib/auth/user-cache';
import { kv } from '@/lib/kv';
import { syncPrefToServer } from '@/lib/user-prefs';

/**
 * Holds "true" once the user has agreed to send photos to the AI. A refusal is not stored, so the user is asked again.
 */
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

/**
 * Asks for consent, unless the user has agreed before. An earlier question that is still open is answered with "no".
 */
export function requestPhotoAIConsent(): Promise<boolean> {
  if (hasPhotoAIConsent()) return Promise.resolve(true);
  settle(false);
  return new Promise((resolve) => {
    answerPending = resolve;
    present?.(true);
  });
}

export function resolvePhotoAIConsent(granted: boolean): void {
  if (granted) grantPhotoAIConsent();
  present?.(false);
  settle(granted);
}

// An open question is answered with "no" at the sign-out, so that the next user does not see it.
onUserCachesCleared(() => resolvePhotoAIConsent(false));

/** Registers the view that shows the question. A question that is already open is shown at once. */
export function subscribePhotoAIConsent(presenter: (visible: boolean) => void): () => void {
  present = presenter;
  if (answerPending) presenter(true);
  return () => {
    if (present === presenter) present = null;
  };
}

import type { AppLocale } from '@/constants/i18n/types';
import { SUPABASE_ANON_KEY, SUPABASE_URL } from '@/lib/config';
import { apiHeaders } from '@/lib/http/access-token';
import { kv } from '@/lib/kv';
import { randomLetters } from '@/lib/utils/random-letters';
import { statusOf } from '@/lib/utils/status-of';

/**
 * An event that reports how far a device has got in the set-up wizard. Events are sent once, without waiting for the
 * answer, and never contain the user's own token.
 */
export interface OnboardingFunnelEvent {
  deviceId: string;
  platform: 'android';
  step: number;
  stepLabel: string;
  completed?: true;
  activated?: true;
  userId?: string;
  locale: AppLocale;
}

export const ONBOARDING_STEP_LABELS: readonly string[] = [
  'Welcome',
  'Intro',
  'Terms',
  'Gender',
  'Goal',
  'Pregnancy',
  'Birthday',
  'Height',
  'Weight',
  'Activity',
  'Water Unit',
  'Glucose Unit',
  'Goal Details',
  'Health Conditions',
  'Dietary',
  'Safety',
  'Preview',
  'Sign Up',
  'Permissions',
  'Notifications',
  'Finalizing',
  'All Set',
  'Welcomed',
];
const ALL_SET = 21;
const WELCOMED = 22;

const DEVICE_KEY = 'funnel_device_id';

let highestStep = -1;

function getDeviceId(): string {
  const known = kv.get(DEVICE_KEY);
  if (known) return known;
  const fresh = `${Date.now().toString(36)}-${randomLetters(10)}`;
  // An id that cannot be stored would count this device again with every event.
  return kv.set(DEVICE_KEY, fresh) ? fresh : 'unknown';
}

function post(event: Omit<OnboardingFunnelEvent, 'deviceId' | 'platform'>): void {
  const body: OnboardingFunnelEvent = { deviceId: getDeviceId(), platform: 'android', ...event };
  fetch(`${SUPABASE_URL}/functions/v1/track-onboarding`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...apiHeaders(SUPABASE_ANON_KEY) },
    body: JSON.stringify(body),
  })
    .then(statusOf)
    .catch(() => {});
}

/** Reports a step only if it is further on than all steps since the app started. */
export function trackOnboardingStep(step: number, locale: AppLocale): void {
  if (step <= highestStep) return;
  highestStep = step;
  post({ step, stepLabel: ONBOARDING_STEP_LABELS[step] ?? `Step ${step}`, locale });
}

export function trackOnboardingComplete(userId: string | undefined, locale: AppLocale): void {
  const step = Math.max(highestStep, ALL_SET);
  post({ step, stepLabel: ONBOARDING_STEP_LABELS[ALL_SET], completed: true, userId, locale });
}

export function trackOnboardingActivated(userId: string | undefined, locale: AppLocale): void {
  post({ step: WELCOMED, stepLabel: ONBOARDING_STEP_LABELS[WELCOMED], activated: true, userId, locale });
}

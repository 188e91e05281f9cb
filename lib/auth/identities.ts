import { isTakenError, isUnsubscribedError, sanitizeAuthError } from '@/lib/auth/errors';
import { loadProfile, reloadProfile } from '@/lib/auth/profile-load';
import { ask } from '@/lib/auth/sign-in';
import { currentPeriod } from '@/lib/auth/signed-in-period';
import { patchAuth } from '@/lib/auth/state';
import {
  type AddEmailResult,
  type AddPhoneResult,
  IDENTITY_TAKEN,
  type IdentityAvailability,
  type IdentityType,
  type UnbindRequestResult,
  type UnbindResult,
  type VerifyIdentityResult,
} from '@/lib/auth/types';
import { getQuickLocale } from '@/lib/settings/locale';
import { supabase } from '@/lib/supabase';

/** Binding an e-mail address or a phone number to the account, and taking one off it. */
const { auth } = supabase;

interface FunctionReply {
  available?: unknown;
  ok?: unknown;
  /** Names the reason of a refusal. */
  error?: unknown;
}

/** The function's reply, also that of a refused call; empty when there is none. */
async function invoke(name: string, body: object): Promise<FunctionReply> {
  try {
    const { data, error } = await supabase.functions.invoke(name, { body });
    const reply: unknown = error ? await error.context?.json() : data;
    return typeof reply === 'object' && reply !== null ? reply : {};
  } catch {
    return {};
  }
}

const oneOf = <const T extends string>(codes: readonly T[], code: unknown): T | 'error' =>
  codes.find((known) => known === code) ?? 'error';

function fail(message: string): 'error' | typeof IDENTITY_TAKEN {
  if (isTakenError(message)) return IDENTITY_TAKEN;
  patchAuth({ error: sanitizeAuthError(message) });
  return 'error';
}

function startReload(): void {
  const period = currentPeriod();
  if (period) void loadProfile(period);
}

const normalEmail = (email: string) => email.trim().toLowerCase();

export async function checkIdentityAvailable(
  type: IdentityType,
  value: string,
): Promise<IdentityAvailability> {
  const { available } = await invoke('check-identity-available', { type, value });
  return typeof available === 'boolean' ? (available ? 'available' : 'taken') : 'error';
}

export async function notifyBindSuccess(phone: string, locale?: 'zh' | 'en'): Promise<void> {
  await invoke('notify-bind-success', { phone, locale: locale ?? getQuickLocale() });
}

export async function addPhone(phone: string): Promise<AddPhoneResult> {
  patchAuth({ error: null });
  const { data, error } = await ask(() => auth.updateUser({ phone }));
  if (error !== null)
    return isUnsubscribedError(error) && !isTakenError(error) ? 'sms_unsubscribed' : fail(error);
  const { user } = data;
  // The service keeps numbers without the plus. One that the account holds already needs no code.
  if (user?.phone !== phone.replace(/^\+/, '') || !user.phone_confirmed_at) return 'pending';
  startReload();
  return 'done';
}

export async function addEmail(email: string): Promise<AddEmailResult> {
  patchAuth({ error: null });
  const { error } = await ask(() => auth.updateUser({ email: normalEmail(email) }));
  return error === null ? 'pending' : fail(error);
}

async function verify(request: Parameters<typeof auth.verifyOtp>[0]): Promise<VerifyIdentityResult> {
  patchAuth({ error: null });
  const { error } = await ask(() => auth.verifyOtp(request));
  if (error !== null) return fail(error);
  startReload();
  return 'done';
}

export const verifyAddPhone = (phone: string, code: string): Promise<VerifyIdentityResult> =>
  verify({ type: 'phone_change', phone, token: code.trim() });

export const verifyAddEmail = (email: string, code: string): Promise<VerifyIdentityResult> =>
  verify({ type: 'email_change', email: normalEmail(email), token: code.trim() });

export async function requestUnbindOtp(type: IdentityType): Promise<UnbindRequestResult> {
  patchAuth({ error: null });
  const { ok, error } = await invoke('request-unbind-otp', { type });
  if (ok === true) return 'sent';
  return oneOf(['last_identity', 'no_identity', 'rate_limited', 'sms_unsubscribed'], error);
}

export async function confirmUnbind(type: IdentityType, code: string): Promise<UnbindResult> {
  patchAuth({ error: null });
  const { ok, error } = await invoke('confirm-unbind', { type, code: code.trim() });
  if (ok !== true) return oneOf(['invalid_code', 'too_many_attempts', 'last_identity'], error);
  const period = currentPeriod();
  const { data } = await ask(() => auth.getUser());
  if (period?.isCurrent() && data?.user) {
    patchAuth({ user: data.user });
    reloadProfile(period).catch(() => null);
  }
  return 'done';
}

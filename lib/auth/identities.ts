import type { User } from '@supabase/supabase-js';

import { isCodeRefused, isTakenError, isUnsubscribedError, sanitizeAuthError } from '@/lib/auth/errors';
import { loadProfile, reloadProfile } from '@/lib/auth/profile-load';
import { secondsToWait } from '@/lib/auth/rate-limit';
import { ask } from '@/lib/auth/sign-in';
import { currentPeriod } from '@/lib/auth/signed-in-period';
import { authStore, patchAuth } from '@/lib/auth/state';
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

/** This module binds an e-mail address or a phone number to the account, and removes one from it. */
const { auth } = supabase;

interface FunctionReply {
  available?: unknown;
  ok?: unknown;
  /** Code for the reason of a refusal. */
  error?: unknown;
}

/** Calls a server function. Returns its reply, even for a refused call, or an empty object if there is no reply. */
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

/** The address as the service stores it: phone numbers have no plus there. */
const stored = (type: IdentityType, address: string) =>
  type === 'phone' ? address.replace(/^\+/, '') : address;

/** Whether the user can sign in with this address or number. */
export const isBound = (user: User | null, type: IdentityType, address: string): boolean =>
  user?.[type] === stored(type, address) && Boolean(user[`${type}_confirmed_at`]);

/** The client's session has its own copy of the user, which is only updated when the session is renewed. */
const renewUser = () => ask(() => auth.refreshSession());

/** Updates the user if the server has another address or number, as after a change whose reply was lost. */
async function checkAddresses(): Promise<void> {
  const { user } = authStore.get();
  const { data } = await ask(() => auth.getUser());
  if (data && (data.user.email !== user?.email || data.user.phone !== user?.phone)) await renewUser();
}

/** Checks whether a pending address was confirmed outside the app, by the link in the mail. */
export async function checkNewAddresses(): Promise<void> {
  const { user } = authStore.get();
  if (user?.new_email || user?.new_phone) await checkAddresses();
}

/**
 * Whether a request was refused because this address already has a code. The refusal is the same after a code for
 * another address.
 */
async function isCodeSent(type: IdentityType, address: string, refusal: string): Promise<boolean> {
  if (secondsToWait(refusal) === null) return false;
  // The reply to the first request may have been lost, so the user is loaded again.
  await renewUser();
  return authStore.get().user?.[`new_${type}`] === stored(type, address);
}

export async function addPhone(phone: string): Promise<AddPhoneResult> {
  patchAuth({ error: null });
  const { data, error } = await ask(() => auth.updateUser({ phone }));
  if (error === null) return afterRequest(data.user, 'phone', phone);
  if (await isCodeSent('phone', phone, error)) return 'pending';
  return isUnsubscribedError(error) && !isTakenError(error) ? 'sms_unsubscribed' : fail(error);
}

export async function addEmail(email: string): Promise<AddEmailResult> {
  patchAuth({ error: null });
  const address = normalEmail(email);
  const { data, error } = await ask(() => auth.updateUser({ email: address }));
  if (error === null) return afterRequest(data.user, 'email', address);
  return (await isCodeSent('email', address, error)) ? 'pending' : fail(error);
}

/** The service sends no code to an address or number that the account already has. */
function afterRequest(user: User, type: IdentityType, address: string): 'pending' | 'done' {
  if (!isBound(user, type, address)) return 'pending';
  startReload();
  return 'done';
}

async function verify(type: IdentityType, address: string, code: string): Promise<VerifyIdentityResult> {
  patchAuth({ error: null });
  const token = code.trim();
  // `getSession` renews an expired session. The service needs a valid one to know whose code this is.
  await ask(() => auth.getSession());
  const { error } = await ask(() =>
    auth.verifyOtp(
      type === 'phone'
        ? { type: 'phone_change', phone: address, token }
        : { type: 'email_change', email: address, token },
    ),
  );
  if (error !== null) {
    if (!isCodeRefused(error)) return fail(error);
    await checkAddresses();
    if (!isBound(authStore.get().user, type, address)) return 'invalid_code';
  }
  startReload();
  return 'done';
}

export const verifyAddPhone = (phone: string, code: string) => verify('phone', phone, code);
export const verifyAddEmail = (email: string, code: string) => verify('email', normalEmail(email), code);

export async function requestUnbindOtp(type: IdentityType): Promise<UnbindRequestResult> {
  patchAuth({ error: null });
  const { ok, error } = await invoke('request-unbind-otp', { type });
  if (ok === true) return 'sent';
  return oneOf(['last_identity', 'no_identity', 'rate_limited', 'sms_unsubscribed'], error);
}

export async function confirmUnbind(type: IdentityType, code: string): Promise<UnbindResult> {
  patchAuth({ error: null });
  const { ok, error } = await invoke('confirm-unbind', { type, code: code.trim() });
  const period = currentPeriod();
  if (ok === true) await renewUser();
  else {
    await checkAddresses();
    const { user } = authStore.get();
    if (!user || user[type]) return oneOf(['invalid_code', 'too_many_attempts', 'last_identity'], error);
  }
  if (period?.isCurrent()) reloadProfile(period).catch(() => null);
  return 'done';
}

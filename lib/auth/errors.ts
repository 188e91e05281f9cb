import { isAuthRetryableFetchError } from '@supabase/supabase-js';

import type { AppLocale } from '@/constants/i18n';
import { parseJson } from '@/lib/utils/json';

const FAILED = { zh: '操作失败，请稍后重试', en: 'Something went wrong. Please try again later' };
const UNREACHABLE = {
  zh: '服务器连接失败，请检查网络后重试',
  en: 'Could not reach the server. Please check your connection and try again',
};
export const SIGNED_IN_ELSEWHERE = {
  zh: '您的账号在另一台设备上登录，当前设备已自动退出。',
  en: 'Your account signed in on another device. You have been signed out here.',
};
/** Shown when a code is refused after the reply to its first check was lost: each code is accepted only once. */
export const CODE_USED_UP = {
  zh: '此验证码已失效，请重新获取',
  en: 'This code no longer works. Please request a new one.',
};

/**
 * Shown when the code has confirmed the account but the reply was lost. The reply has the session that is needed to set
 * the password.
 */
export const CODE_ANSWER_LOST = {
  zh: '邮箱已验证，但密码未能保存。请通过“忘记密码”重新设置',
  en: 'Your email is confirmed, but your password was not saved. Please set it again with “Forgot Password”.',
};

/** Shown when the session opened by the code of "Forgot Password" has ended before the new password was set. */
export const RESET_CUT_OFF = {
  zh: '登录已失效，新密码未保存，请重新获取验证码',
  en: 'You were signed out before your new password was saved. Please request a new code.',
};

/** Returns a function that checks whether a message is the given text, in either language. */
const isText =
  ({ zh, en }: Record<AppLocale, string>) =>
  (message: string | null | undefined): boolean =>
    message === zh || message === en;

const LONGEST_MESSAGE = 120;

/** Text to show for a failure: the auth service's message, unless that is a web page or a data dump. */
export function sanitizeAuthError(message: string | null | undefined): string {
  if (!message) return FAILED.zh;
  return message.length > LONGEST_MESSAGE || parseJson(message) !== undefined ? UNREACHABLE.zh : message;
}

/** Translates the texts above: the state keeps them in Chinese, and the language can change while one is shown. */
export function authErrorText<T extends string | null | undefined>(error: T, locale: AppLocale): T | string {
  const own = [FAILED, UNREACHABLE, SIGNED_IN_ELSEWHERE, CODE_USED_UP, CODE_ANSWER_LOST, RESET_CUT_OFF].find(
    (text) => isText(text)(error),
  );
  return own ? own[locale] : error;
}

/** The message of a failed or thrown auth call. */
export function messageOf(error: unknown): string {
  // Without a reply the message comes from the network layer and would not help the user.
  if (isAuthRetryableFetchError(error)) return UNREACHABLE.zh;
  return error instanceof Error ? error.message : '';
}

const says = (message: string | null | undefined, ...signs: string[]): boolean => {
  const text = (message ?? '').toLowerCase();
  return signs.some((sign) => text.includes(sign));
};

/** The one-time code was wrong or too old. */
export const isCodeRefused = (message: string | null | undefined): boolean =>
  says(message, 'token has expired or is invalid');

/** Another device has signed this one out. */
export const isSignedInElsewhere = isText(SIGNED_IN_ELSEWHERE);

/** The one-time code was correct, but an earlier check has used it up. */
export const isCodeUsedUp = isText(CODE_USED_UP);

/** The user has to start "Forgot Password" again. */
export const isResetCutOff = isText(RESET_CUT_OFF);

/** The account exists but has no password, so the user has to use "Forgot Password". */
export const isCodeAnswerLost = isText(CODE_ANSWER_LOST);

/** Another account holds this address or number. */
export const isTakenError = (message: string | null | undefined): boolean =>
  says(message, 'phone_exists', 'email_exists', 'already been registered', 'already registered');

/** The owner of this number has told the carrier to stop our messages. */
export const isUnsubscribedError = (message: string | null | undefined): boolean =>
  says(message, 'sms_unsubscribed', 'unsubscribed', '21610');

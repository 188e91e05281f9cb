import { getI18n, type AppLocale } from '@/constants/i18n';
import { authErrorText, isUnsubscribedError } from '@/lib/auth/errors';

/** Plain texts for messages of the auth service. */
const refusals: Record<string, Record<AppLocale, string>> = {
  'Invalid login credentials': {
    zh: '账号或密码不正确，请检查后重试',
    en: 'Wrong email or password. Please check and try again.',
  },
  'Token has expired or is invalid': {
    zh: '验证码错误或已过期，请重新输入',
    en: 'That code is wrong or has expired. Please enter it again.',
  },
  'Password should be at least 6 characters.': {
    zh: '密码至少需要 6 位',
    en: 'Your password needs at least 6 characters.',
  },
  'Signups not allowed for otp': {
    zh: '该手机号尚未注册，请先注册',
    en: 'There is no account with this phone number yet. Please sign up first.',
  },
  'Unable to validate email address: invalid format': {
    zh: '请输入有效的邮箱地址',
    en: 'Please enter a valid email address',
  },
};

/** Texts that the app itself stores as the error, in the language of that moment. */
const own = [
  'loginInvalidPhone',
  'loginEmailExists',
  'phoneAlreadyRegistered',
  'googleSignInIncomplete',
] as const;

/** The text to show for an error in the current language. */
export function refusalText(message: string, locale: AppLocale): string {
  const t = getI18n(locale);
  const key = own.find((text) => message === getI18n('zh')[text] || message === getI18n('en')[text]);
  if (key) return t[key];
  if (isUnsubscribedError(message)) return t.smsUnsubscribed;
  return refusals[message]?.[locale] ?? authErrorText(message, locale);
}

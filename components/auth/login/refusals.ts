import type { AppLocale } from '@/constants/i18n';

/** Answers of the auth service that people meet here, and that it only has in its own English. */
const refusals: Record<string, Partial<Record<AppLocale, string>>> = {
  'Invalid login credentials': { zh: '账号或密码不正确，请检查后重试' },
  'Token has expired or is invalid': { zh: '验证码错误或已过期，请重新输入' },
  'Password should be at least 6 characters.': { zh: '密码至少需要 6 位' },
  'Email not confirmed': { zh: '该邮箱尚未验证' },
  'Signups not allowed for otp': {
    zh: '该手机号尚未注册，请先注册',
    en: 'There is no account with this phone number yet. Please sign up first.',
  },
  'Unable to validate email address: invalid format': {
    zh: '请输入有效的邮箱地址',
    en: 'Please enter a valid email address',
  },
};

export const refusalText = (message: string | null, locale: AppLocale): string | null =>
  (message !== null && refusals[message]?.[locale]) || message;

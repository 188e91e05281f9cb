/*
 * Holds the wording of mails, text messages and voice calls in two languages, fills in codes and
 * links, and chooses the language. A caller gets a locale from preferredLocale and passes it to
 * messageText with the kind of message.
 */
import type { Locale } from '../contract';

/**
 * The `satisfies` clause demands both languages for each kind, yet keeps the exact keys for
 * MessageKind. The lifetimes are plain words here, so they have to be changed together with
 * codeSeconds: 3600 is "1 hour", 600 is "10 minutes".
 */
const TEXTS = {
  signup: {
    en: 'Welcome to Zuruvuz! Your confirmation code is {code}. It is valid for 1 hour.',
    zh: '欢迎加入 Zuruvuz！您的注册验证码是 {code}，1 小时内有效。',
  },
  recovery: {
    en: 'Your code to reset your Zuruvuz password is {code}. It is valid for 1 hour. If you did not ask for it, you can ignore this e-mail.',
    zh: '您的 Zuruvuz 密码重置验证码是 {code}，1 小时内有效。如果不是您本人操作，请忽略此邮件。',
  },
  email_change: {
    en: 'Confirm this address for your Zuruvuz account: open {link} or enter the code {code}. Both are valid for 1 hour. If you did not ask for it, you can ignore this e-mail.',
    zh: '请确认将此邮箱用于您的 Zuruvuz 账号：打开 {link} ，或输入验证码 {code}。1 小时内有效。如果不是您本人操作，请忽略此邮件。',
  },
  sms: {
    en: "Your Zuruvuz code is {code}. It is valid for 10 minutes. Don't share it with anyone.",
    zh: '【Zuruvuz】验证码 {code}，10 分钟内有效，请勿告诉他人。',
  },
  phone_change: {
    en: '{code} is your code to add this number to your Zuruvuz account. It is valid for 10 minutes.',
    zh: '【Zuruvuz】您正在绑定手机号，验证码 {code}，10 分钟内有效。',
  },
  unbind_email: {
    en: 'Your code to remove this e-mail address from your Zuruvuz account is {code}. If you did not ask for it, change your password.',
    zh: '您正在从 Zuruvuz 账号解绑此邮箱，验证码是 {code}。如果不是您本人操作，请尽快修改密码。',
  },
  unbind_phone: {
    en: '{code} is your code to remove this number from your Zuruvuz account. It is valid for 10 minutes.',
    zh: '【Zuruvuz】您正在解绑手机号，验证码 {code}，10 分钟内有效。',
  },
  bind_success: {
    en: 'This number now belongs to your Zuruvuz account. You can sign in with it from now on.',
    zh: '【Zuruvuz】手机号绑定成功，今后可以用它登录。',
  },
  voice: {
    en: 'Hello, this is Zuruvuz. Your code is {spoken}. Again: {spoken}.',
    zh: '您好，这里是 Zuruvuz。您的验证码是 {spoken}。再说一遍：{spoken}。',
  },
  deletion: {
    en: "You asked us to delete your Zuruvuz account. To confirm, open {link} within 24 hours. If it wasn't you, you can ignore this: your account will stay as it is.",
    zh: '您申请删除 Zuruvuz 账号。如需确认，请在 24 小时内打开 {link} 。如果不是您本人操作，无需理会，账号会保留。',
  },
} satisfies Record<string, Record<Locale, string>>;

type MessageKind = keyof typeof TEXTS;

export const messageText = (
  kind: MessageKind,
  locale: Locale,
  { code = '', link = '' }: { code?: string; link?: string } = {},
): string => {
  // A voice would read 042917 as one number, so `spoken` separates the digits: "0, 4, 2, 9, 1, 7"
  // in English.
  const values: Record<string, string> = {
    code,
    link,
    spoken: [...code].join(locale === 'zh' ? '、' : ', '),
  };
  // A placeholder without a value becomes empty text. Inserted values are not searched again, so
  // braces within a link stay as they are.
  return TEXTS[kind][locale].replace(/\{(\w+)\}/g, (_, name: string) => values[name] ?? '');
};

/**
 * The first hint that names Chinese or English decides. Browsers send `Accept-Language` with each call, phones do not.
 */
export const preferredLocale = (...hints: unknown[]): Locale => {
  for (const hint of hints) {
    if (typeof hint !== 'string') continue;
    // Only the beginning counts: "zh-CN" gives zh, but "fr-FR,en;q=0.8" matches neither test and
    // leaves the choice to the next hint or the default.
    if (/^zh/i.test(hint)) return 'zh';
    if (/^en/i.test(hint)) return 'en';
  }
  return 'en';
};

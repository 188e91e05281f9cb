/*
 * Checks that `refusalText` gives the right wording for service messages, passes unknown ones
 * through and follows a change of language.
 */
import { expect, it } from 'vitest';

import { getI18n } from '@/constants/i18n';

import { refusalText } from './refusals';

const [zh, en] = [getI18n('zh'), getI18n('en')];

// The two "操作失败" rows match neither `own` nor the `refusals` table, so they cover the final
// fallback to `authErrorText`. The last two rows cover the lookup by key.
it.each([
  ['Invalid login credentials', 'en', 'Wrong email or password. Please check and try again.'],
  ['Token has expired or is invalid', 'en', 'That code is wrong or has expired. Please enter it again.'],
  ['Words that nobody has translated', 'en', 'Words that nobody has translated'],
  ['Invalid login credentials', 'zh', '账号或密码不正确，请检查后重试'],
  ['Error sending SMS: the recipient has unsubscribed (21610)', 'en', en.smsUnsubscribed],
  ['操作失败，请稍后重试', 'en', 'Something went wrong. Please try again later'],
  // The language was changed while the error was visible.
  ['Something went wrong. Please try again later', 'zh', '操作失败，请稍后重试'],
  [en.loginEmailExists, 'zh', zh.loginEmailExists],
  [zh.loginInvalidPhone, 'en', en.loginInvalidPhone],
] as const)('shows "%s" (%s) as "%s"', (message, locale, text) => {
  expect(refusalText(message, locale)).toBe(text);
});

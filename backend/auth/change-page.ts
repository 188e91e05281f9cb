import type { Sql } from '../contract';
import { findLink, isSigningUp, markUsed } from './code-store';
import { preferredLocale } from './messages';
import type { PageRoute } from './page';
import { confirmAddress, findUser, type UserRow } from './users';

/**
 * Finds the change of address that a link belongs to. Null when the link has expired, the account has asked for another
 * address since, or another account has confirmed this one. A finished change is still found: people reload the page,
 * or open the link after they entered the code.
 */
const findChange = async (sql: Sql, token: string) => {
  const link = await findLink(sql, token);
  const user = link?.user_id && (await findUser(sql, 'id', link.user_id));
  if (!link || !user) return null;
  const change = { codeId: link.id, email: link.sent_to, user };
  const holder = await findUser(sql, 'email', link.sent_to);
  if (holder?.email_confirmed_at) return holder.id === user.id ? { ...change, done: true } : null;
  const isWanted = link.live && user.email_change === link.sent_to;
  // Somebody who is signing up with this address expects a mail and could mistake this one for it. So the link does not
  // work then, but the code still does: it has to be entered in the app of whoever asked for the change.
  return isWanted && !(await isSigningUp(sql, link.sent_to)) ? { ...change, done: false } : null;
};

/**
 * Describes the account so that only its owner recognises it. The account's name is left out: a stranger could have
 * chosen it to deceive the reader.
 */
const describeAccount = ({ phone, phone_confirmed_at: hasPhone, email, identities }: UserRow) => {
  if (phone && hasPhone) {
    const end = phone.slice(-2);
    return { en: `the account whose phone number ends in ${end}`, zh: `手机尾号为 ${end} 的账号` };
  }
  const start = String(email ?? identities[0]?.identity_data.email ?? '').charAt(0);
  return { en: `the account whose e-mail address begins with “${start}”`, zh: `邮箱以“${start}”开头的账号` };
};

const PAGES = {
  ask: {
    en: {
      title: 'Is this your Zuruvuz account?',
      text: '{email} will be added to {account} and can then be used to sign in. If this is not your account, or you did not ask for this in Zuruvuz, close this page and nothing will change.',
      button: 'Yes, add my address',
    },
    zh: {
      title: '这是您的 Zuruvuz 账号吗？',
      text: '{email} 将绑定到{account}，并可用于登录。如果这不是您的账号，或者您没有在 Zuruvuz 中申请绑定，请直接关闭此页面，不会有任何改变。',
      button: '是的，绑定我的邮箱',
    },
  },
  done: {
    en: { title: 'Your e-mail address is confirmed', text: 'You can close this page and return to Zuruvuz.' },
    zh: { title: '邮箱已确认', text: '您可以关闭此页面，返回 Zuruvuz。' },
  },
  expired: {
    en: {
      title: 'This link is no longer valid',
      text: 'Enter the code from the e-mail in Zuruvuz, or ask for a new one there.',
    },
    zh: { title: '链接已失效', text: '请在 Zuruvuz 中输入邮件里的验证码，或重新获取。' },
  },
};

/**
 * Adds an e-mail address to the account that asked for it, but only when the page's button is pressed: mail scanners
 * open every link. An address that was added by mistake would lead its owner's Google sign-in into that account.
 */
export const changePage: PageRoute = async ({ db }, call) => {
  const locale = preferredLocale(call.headers['accept-language']);
  const confirmed = call.method === 'POST';
  const change = await db.admin(async (sql) => {
    const found = await findChange(sql, call.query.get('token') ?? '');
    if (found && !found.done && confirmed) {
      await markUsed(sql, found.codeId);
      await confirmAddress(sql, found.user.id, 'email', found.email);
    }
    return found;
  });
  if (!change) return { locale, ...PAGES.expired[locale] };
  if (change.done || confirmed) return { locale, ...PAGES.done[locale] };
  const { text, ...page } = PAGES.ask[locale];
  const account = describeAccount(change.user)[locale];
  return { locale, ...page, text: text.replace('{email}', () => change.email).replace('{account}', account) };
};

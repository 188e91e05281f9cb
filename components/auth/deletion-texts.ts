/*
 * Builds the texts for deleting an account as one flat object, for one locale and one way of
 * confirming. Some come from the shared translations, the others are written here in Chinese and
 * English. `byMail` selects the first card and the texts of the confirmation field, and also
 * changes the Chinese wording of the grace period. The messages for both outcomes, deleted and
 * mailed, are included either way, so the caller picks the one that applies.
 */
import type { IconName } from '@/components/ui/Icon';
import { getI18n, type AppLocale } from '@/constants/i18n';
import { CONFIRMATION_WORD } from '@/lib/auth/deletion-request';

interface Card {
  icon: IconName;
  title: string;
  text: string;
}

/** `byMail`: a link in a mail confirms the deletion; else a typed word does. */
export function deletionTexts(locale: AppLocale, byMail: boolean) {
  const t = getI18n(locale);
  // For the texts written here, every locale other than "zh" gets English.
  const zh = locale === 'zh';
  // The word is returned even when `byMail` is true, although the texts chosen then do not insert
  // it.
  const word = CONFIRMATION_WORD[locale];

  const confirmation: Card = byMail
    ? {
        icon: 'envelope-o',
        title: zh ? '邮件二次确认' : 'Email Confirmation',
        text: zh
          ? '提交后我们将向你的注册邮箱发送确认邮件，点击邮件中的链接完成确认。'
          : 'After submitting, a confirmation email will be sent to your registered address. Click the link to confirm.',
      }
    : {
        icon: 'check-circle-o',
        title: zh ? '应用内确认' : 'In-app Confirmation',
        text: zh
          ? '你的账号没有可接收邮件的地址（手机号或 Apple 隐藏邮箱），删除将在应用内直接确认、提交后立即生效。'
          : 'Your account has no email address to receive a confirmation (phone-only or Apple Hide-My-Email), so deletion is confirmed in-app and takes effect immediately.',
      };
  // The Chinese sentence begins with the event that signs the user out, the confirmation by mail
  // or the submission. The English one is the same for both.
  const grace = zh
    ? `${byMail ? '邮件确认后' : '提交后'}账号立即登出，14 天内重新登录可自动取消删除。`
    : 'Your account signs out immediately. Sign back in within 14 days to cancel deletion.';
  const cards: Card[] = [
    confirmation,
    { icon: 'clock-o', title: t.deleteAccountGraceTitle, text: grace },
    { icon: 'trash-o', title: t.deleteAccountPermanentTitle, text: t.deleteAccountPermanentDesc },
  ];

  // Both branches must have the same keys, because they are spread into the result and read
  // without knowing which one was used.
  const confirm = byMail
    ? {
        label: t.deleteAccountEmailLabel,
        hint: t.deleteAccountEmailHint,
        mismatch: t.deleteAccountEmailMismatch,
      }
    : {
        label: zh ? `输入「${word}」以确认` : `Type "${word}" to confirm`,
        hint: zh
          ? `请输入「${word}」二字确认永久删除账号`
          : `Type "${word}" to confirm permanent account deletion`,
        mismatch: zh ? `请输入「${word}」确认` : `Please type "${word}" to confirm`,
      };

  return {
    ...confirm,
    cards,
    word,
    title: t.deleteAccountPageTitle,
    submit: t.deleteAccountBtn,
    back: t.loginBack,
    cancel: zh ? '取消，保留我的账号' : 'Cancel, keep my account',
    failed: zh ? '提交失败' : 'Submission Failed',
    checkNetwork: zh ? '请检查网络后重试' : 'Please check your network and try again',
    deleted: zh ? '账号已删除' : 'Account Deleted',
    deletedBody: zh
      ? '你将被登出。14 天内重新登录可取消删除，逾期数据将被永久删除。'
      : 'You will be signed out. Sign back in within 14 days to cancel deletion; after that your data is permanently deleted.',
    mailed: zh ? '确认邮件已发送' : 'Confirmation Email Sent',
    mailedBody: zh
      ? '请查收邮件并点击确认链接。确认后你将从所有设备退出，14 天后数据将被永久删除。'
      : 'Please check your inbox and click the confirmation link. After confirming, you will be signed out of all devices, and your data will be permanently deleted in 14 days.',
    linkExpiry: zh ? '链接有效期 24 小时' : 'Link expires in 24 hours',
    again: zh ? '重新发送' : 'Resend',
  };
}

/**
 * Derived from the function, so a text added to the returned object is part of the type at once.
 */
export type DeletionTexts = ReturnType<typeof deletionTexts>;

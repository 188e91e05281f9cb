/** Texts of the account views that the string table lacks. */
export const texts = {
  otherLanguage: { zh: '切换到英文 EN', en: 'Switch to Chinese (中)' },
  sixDigitCode: { zh: '6 位验证码', en: 'Six-digit code' },
  regionNotAvailable: { zh: '暂未开放', en: 'Not available' },

  // Deleting the account
  mailConfirms: { zh: '邮件二次确认', en: 'Email Confirmation' },
  mailConfirmsDesc: {
    zh: '提交后我们将向你的注册邮箱发送确认邮件，点击邮件中的链接完成确认。',
    en: 'After submitting, a confirmation email will be sent to your registered address. Click the link to confirm.',
  },
  appConfirms: { zh: '应用内确认', en: 'In-app Confirmation' },
  appConfirmsDesc: {
    zh: '你的账号没有可接收邮件的地址（手机号或 Apple 隐藏邮箱），删除将在应用内直接确认、提交后立即生效。',
    en: 'Your account has no email address to receive a confirmation (phone-only or Apple Hide-My-Email), so deletion is confirmed in-app and takes effect immediately.',
  },
  graceAfterMail: {
    zh: '邮件确认后账号立即登出，14 天内重新登录可自动取消删除。',
    en: 'Your account signs out immediately. Sign back in within 14 days to cancel deletion.',
  },
  graceAfterSubmit: {
    zh: '提交后账号立即登出，14 天内重新登录可自动取消删除。',
    en: 'Your account signs out immediately. Sign back in within 14 days to cancel deletion.',
  },
  typeWord: { zh: '输入「{word}」以确认', en: 'Type "{word}" to confirm' },
  typeWordHint: {
    zh: '请输入「{word}」二字确认永久删除账号',
    en: 'Type "{word}" to confirm permanent account deletion',
  },
  typeWordMismatch: { zh: '请输入「{word}」确认', en: 'Please type "{word}" to confirm' },
  keepAccount: { zh: '取消，保留我的账号', en: 'Cancel, keep my account' },
  cancellationFailed: { zh: '撤回失败', en: 'Cancellation Failed' },
  cancellationFailedDesc: {
    zh: '邮件中的链接仍可能删除你的账号，请检查网络后重试。',
    en: 'The link we emailed you can still delete your account. Please check your network and try again.',
  },
  submissionFailed: { zh: '提交失败', en: 'Submission Failed' },
  checkNetwork: { zh: '请检查网络后重试', en: 'Please check your network and try again' },
  accountDeleted: { zh: '账号已删除', en: 'Account Deleted' },
  accountDeletedDesc: {
    zh: '你将被登出。14 天内重新登录可取消删除，逾期数据将被永久删除。',
    en: 'You will be signed out. Sign back in within 14 days to cancel deletion; after that your data is permanently deleted.',
  },
  mailSent: { zh: '确认邮件已发送', en: 'Confirmation Email Sent' },
  mailSentDesc: {
    zh: '请查收邮件并点击确认链接。确认后你将从所有设备退出，14 天后数据将被永久删除。',
    en: 'Please check your inbox and click the confirmation link. After confirming, you will be signed out of all devices, and your data will be permanently deleted in 14 days.',
  },
  linkExpiry: { zh: '链接有效期 24 小时', en: 'Link expires in 24 hours' },
  sendAgain: { zh: '重新发送', en: 'Resend' },
};

/**
 * Holds the wording of the terms page and the sign-up in Chinese and English. Components pass a
 * whole table to useTexts and read the entries by key in the current language, so an entry needs
 * both zh and en.
 */
export const termsTexts = {
  read: {
    zh: '请认真阅读以下条款，充分了解您的权益，让 Zuruvuz 更出色地为您服务。',
    en: 'Please read carefully to understand your rights and help Zuruvuz serve you better.',
  },
};

/**
 * Most of the messages at the end are results of steps in useSignUp, which shows whatever string a
 * step returns. The three about region and number match the faults of checkPhone. phoneTaken is
 * the answer before a code is sent, phoneHasAccount the one after a right code whose account is
 * set up already. chooseAgain appears only if the new code could be requested without an error.
 * The 6 in shortCode is fixed text, so a change of CODE_LENGTH does not reach it.
 */
export const signUpTexts = {
  title: { zh: '创建账号', en: 'Create Account' },
  subtitle: {
    zh: '你的个性化健康计划即将就绪\n注册后数据将安全保存到你的账户',
    en: 'Your personalized health plan is ready\nSign up to save everything securely',
  },
  method: { zh: '注册方式', en: 'How to sign up' },

  email: { zh: '邮箱', en: 'EMAIL' },
  password: { zh: '密码', en: 'PASSWORD' },
  passwordHint: { zh: '至少 6 位', en: 'At least 6 characters' },
  signUp: { zh: '注册并保存数据', en: 'Sign Up & Save' },

  phone: { zh: '手机号', en: 'PHONE NUMBER' },
  crossRegion: {
    zh: '跨地区手机注册可能收不到验证短信',
    en: 'Cross-region phone sign-up may not receive the SMS code.',
  },
  otherRegions: {
    zh: '未开通手机注册的国家/地区，请使用邮箱或第三方账号注册，感谢您的理解。',
    en: "In regions where phone sign-up isn't available, please register with email or a third-party account. Thank you for understanding.",
  },
  haveAccount: { zh: '已有账号？登录', en: 'Already have an account? Sign in' },

  verifyPhone: { zh: '验证手机号', en: 'Verify Phone' },
  sentTo: { zh: '验证码已发送到', en: 'A code was sent to' },
  code: { zh: '验证码', en: 'VERIFICATION CODE' },
  verify: { zh: '验证', en: 'Verify' },
  resend: { zh: '重新发送验证码', en: 'Resend code' },
  changeEmail: { zh: '修改邮箱', en: 'Change email' },
  changePhone: { zh: '修改手机号', en: 'Change phone number' },
  resent: { zh: '已重新发送', en: 'Resent' },
  checkInbox: { zh: '请检查邮箱', en: 'Check your inbox' },
  checkMessages: { zh: '请查收短信', en: 'Check your messages' },

  enterBoth: { zh: '请填写邮箱和密码', en: 'Please enter your email and password' },
  emailTaken: {
    zh: '该邮箱已注册，请改用登录',
    en: 'This email is already registered — please log in instead.',
  },
  noRegion: { zh: '请选择地区', en: 'Please select your region' },
  blankPhone: { zh: '请输入手机号', en: 'Please enter your phone number' },
  invalidPhone: {
    zh: '手机号格式不正确，请检查后重试',
    en: 'That phone number looks invalid — please check and try again.',
  },
  phoneTaken: {
    zh: '该手机号已注册，请改用登录',
    en: 'This phone is already registered — please log in instead.',
  },
  phoneHasAccount: {
    zh: '该手机号已有账户，请改用登录',
    en: 'This phone already has an account — please log in instead.',
  },
  notSent: { zh: '验证码发送失败，请稍后重试', en: 'Failed to send code, please try again' },
  shortCode: { zh: '请输入 6 位验证码', en: 'Please enter the 6-digit code' },
  chooseAgain: {
    zh: '邮箱已验证，但密码未能保存。请输入刚发送的新验证码，然后重新设置密码',
    en: 'Your email is confirmed, but your password was not saved. Enter the new code we have just sent you, then choose it again.',
  },
  wrongCode: { zh: '验证码错误或已过期', en: 'Invalid or expired code' },
};

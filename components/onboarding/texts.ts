/** Texts around the pages of the set-up. The pages have texts of their own. */
export const texts = {
  back: { zh: '返回', en: 'Back' },
  continue: { zh: '继续', en: 'Continue' },
  terms: { zh: '服务条款与隐私政策', en: 'Terms & Privacy Policy' },
  signUp: { zh: '创建账号', en: 'Create Account' },
  permissions: { zh: '手机权限授权', en: 'App Permissions' },
  reminders: { zh: '手机通知发送授权', en: 'Notification Settings' },
  progress: { zh: '设置进度', en: 'Set-up progress' },

  exitTitle: { zh: '退出向导', en: 'Exit Wizard' },
  exitBody: { zh: '你的现有目标设置不会改变。', en: 'Your existing goal settings will not change.' },
  stay: { zh: '继续设置', en: 'Keep Going' },
  exit: { zh: '退出', en: 'Exit' },

  existsTitle: { zh: '账号已存在', en: 'Account exists' },
  existsBody: {
    zh: '此账号已存在，已为您载入原有数据。',
    en: 'This account already exists — your existing data has been loaded.',
  },
  ok: { zh: '好的', en: 'OK' },

  networkError: { zh: '网络异常', en: 'Network error' },
  notVerified: {
    zh: '暂时无法验证账户，请检查网络后重试',
    en: 'Could not verify your account — please check your connection and try again.',
  },
  notSaved: { zh: '保存失败', en: 'Save failed' },
  checkConnection: { zh: '请检查网络后重试', en: 'Please check your connection and try again' },
};

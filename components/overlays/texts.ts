/** Texts of the notices and pages over the whole app that are not in the string table. */
export const texts = {
  photoKept: {
    zh: '照片还会随这一餐保存在您的账户中。',
    en: 'Your photos are also kept with the meal in your account.',
  },
  checkAgain: { zh: '重新检查', en: 'Check again' },
  updateRequired: { zh: '需要更新 Zuruvuz', en: 'Update Required' },
  updateVersions: {
    zh: '当前版本 {current}\u3000·\u3000最低要求 {minVersion}',
    en: 'Current {current}  ·  Required {minVersion}',
  },
  updateNow: { zh: '立即更新', en: 'Update Now' },
  updateSuggested: {
    zh: '{message}（{current}\u00a0→\u00a0{minVersion}）',
    en: '{message} ({current}\u00a0→\u00a0{minVersion})',
  },
  update: { zh: '升级', en: 'Update' },
  welcomeTitle: { zh: '欢迎使用 Zuruvuz！', en: 'Welcome to Zuruvuz!' },
  welcomeSubtitle: { zh: '开启你的营养之旅', en: 'Start your nutrition journey' },
  welcomeStart: { zh: '开始使用', en: "Let's go" },
};

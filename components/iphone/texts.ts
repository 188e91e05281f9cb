/**
 * Pairs a Chinese and an English wording under one key for the app icon picker, the Siri guide and
 * the pictures of the system's settings. The greeting in heySiri ends with its own comma, and in
 * English also a space, so a phrase can follow it directly. The sample amounts suit the "{amt}"
 * and "{range}" placeholders of the Siri commands. The range repeats both amounts, 300 milliliters
 * and 12 ounces, so change the three entries together. Labels that quote the system's settings
 * should keep the system's wording, or users won't recognize them.
 */
export const texts = {
  appIcon: { zh: '选择应用图标', en: 'App Icon' },
  aurora: { zh: '极光 Aurora', en: 'Aurora' },
  auroraDetail: {
    zh: '默认图标 — 极光渐变配色，现代感十足',
    en: 'Default icon — aurora gradient, modern look',
  },
  classic: { zh: '经典 Classic', en: 'Classic' },
  classicDetail: {
    zh: '经典图标 — 品牌紫色横向渐变，沉稳内敛',
    en: 'Classic icon — brand purple gradient, timeless style',
  },
  iconSwitched: { zh: '✅ 图标切换成功', en: '✅ Icon switched' },
  iconFailed: { zh: '❌ 图标切换失败', en: '❌ Icon switch failed' },

  title: { zh: 'Siri AI 指令集', en: 'Siri AI Commands' },
  lead: {
    zh: '对 Siri 说一句就能记一杯水、记一杯咖啡、打卡补充剂，或直达 Zuruvuz 的常用功能。',
    en: 'Say one sentence to Siri to log water or a coffee, check in your supplements, or jump straight into Zuruvuz.',
  },
  sayTitle: { zh: '直接对 Siri 说', en: 'Just say to Siri' },
  heySiri: { zh: '嘿 Siri，', en: 'Hey Siri, ' },
  directTag: { zh: '不用打开 App', en: 'No need to open the app' },
  moreTitle: { zh: '还可以这样用', en: 'More ways to use it' },
  aiTitle: { zh: '关于 iOS 27 的新版 Siri AI', en: 'About the new Siri AI in iOS 27' },
  aiBody: {
    zh: '新版 Siri AI 目前是英文测试版。上面的说法在新版和经典版 Siri 中都能用。',
    en: 'The new Siri AI is an English beta. The phrases above work with both the new and the classic Siri.',
  },
  tipsTitle: { zh: '用得更顺的小贴士', en: 'Tips' },
  needIOS: {
    zh: 'Siri 指令需要 iOS 17 或更高版本。主屏幕图标的快捷操作仍然可用。',
    en: 'Siri phrases need iOS 17 or later. The quick actions on the Home Screen icon still work.',
  },
  openShortcuts: { zh: '打开「快捷指令」App', en: 'Open the Shortcuts app' },
  ok: { zh: '知道了', en: 'Got it' },

  amount: { zh: '300 毫升', en: '300 milliliters' },
  amountInOunces: { zh: '12 盎司', en: '12 ounces' },
  range: { zh: '如 300 毫升、12 盎司', en: 'like 300 milliliters or 12 ounces' },

  // Labels in the pictures of the system's settings
  phoneSettings: { zh: '设置', en: 'Settings' },
  healthApp: { zh: '健康', en: 'Health' },
  turnOnAll: { zh: '打开全部', en: 'Turn On All' },
};

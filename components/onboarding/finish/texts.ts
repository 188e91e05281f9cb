/**
 * Holds the wording of the last set-up pages, with a Chinese and an English version of each entry.
 * The tables contain text and no logic, but their keys matter: the permission page passes
 * `permissionTexts` to `useTexts` and builds some of the keys from permission names and results.
 * Sentences that state times or name a button repeat facts kept elsewhere, so they have to change
 * together with those. An edit to one language usually needs the same edit in the other.
 */
export const loaderTexts = {
  title: { zh: '正在为您个性化设置', en: 'Personalizing your setup' },
  template: { zh: '正在为您个性化设置数据模板', en: 'Personalizing your data template' },
  advisor: { zh: '正在校准 AI 营养助理参数', en: 'Calibrating AI nutrition advisor' },
  advice: { zh: '正在生成每日营养建议', en: 'Generating daily recommendations' },
  reminders: { zh: '正在配置健康提醒', en: 'Configuring health reminders' },
  almostDone: { zh: '即将完成', en: 'Almost done' },
  duration: { zh: '请稍候，大约需要 10 秒', en: 'This will take about 10 seconds' },
};

/**
 * The Chinese `body` has a fixed line break after its first sentence, while the English one is
 * left to wrap by itself. A `\n` in these tables is part of the layout and should survive a change
 * of wording.
 */
export const allSetTexts = {
  complete: { zh: '设置完成', en: 'SETUP COMPLETE' },
  title: { zh: '一切就绪', en: "You're all set" },
  body: {
    zh: 'Zuruvuz 已为您准备就绪。\n我们将基于您的设定提供精准的个性化营养建议。',
    en: "Zuruvuz is ready. We'll provide precise, personalized nutrition guidance based on your inputs.",
  },
  open: { zh: '开始使用 Zuruvuz', en: 'Open Zuruvuz' },
};

/**
 * A permission needs two entries here, its name and the name followed by `Use`: a card for
 * "microphone" reads `microphone` and `microphoneUse`. `granted` and `denied` must match the
 * status values, since they are looked up by them as labels for screen readers. `healthMissing`
 * quotes the labels in `install` and `next`, so renaming either button means changing that text as
 * well. It also relies on health being on the first page, because the second page's button says
 * `continue`.
 */
export const permissionTexts = {
  dataTitle: { zh: '数据读取', en: 'Data Access' },
  dataSubtitle: { zh: '让 Zuruvuz 了解你的健康状态', en: 'Let Zuruvuz understand your health' },
  featuresTitle: { zh: '功能体验', en: 'Features' },
  featuresSubtitle: { zh: '解锁 Zuruvuz 全部核心功能', en: 'Unlock everything Zuruvuz can do' },
  next: { zh: '下一步', en: 'Next' },
  continue: { zh: '继续', en: 'Continue' },

  health: { zh: '健康连接', en: 'Health Connect' },
  healthUse: {
    zh: '通过 Google「健康连接」读取步数、心率、血糖和睡眠 —— 三星健康、小米运动健康等都可作为数据来源，驱动 Zuruvuz 全部健康分析。聚合摘要加密同步，原始数据不上传。',
    en: 'Reads steps, heart rate, glucose & sleep through Google Health Connect — Samsung Health, Mi Fitness and others can feed it. Aggregated summaries are encrypted; raw sensor data is never shared.',
  },
  healthMissing: {
    zh: '这台手机还没有「健康连接」——它是 Google 的健康数据中枢，装好后手机/手环的步数、心率、睡眠才能汇入 Zuruvuz。点右侧「去安装」，装完回来再点一次「下一步」即可授权。',
    en: "This phone doesn't have Health Connect — Google's health data hub. Install it so steps, heart rate and sleep from your phone and wearables can flow into Zuruvuz. Tap Install, then come back and tap Next again.",
  },
  install: { zh: '去安装', en: 'Install' },
  camera: { zh: '相机', en: 'Camera' },
  cameraUse: {
    zh: '拍摄食物照片，AI 秒级识别 49 项营养成分。照片会发送给 AI 服务分析，并随这一餐保存在你的账户中。',
    en: 'Snap food photos for instant AI analysis across 49 nutrition indicators. Photos are sent to the AI service and kept with the meal in your account.',
  },
  photos: { zh: '相册', en: 'Photos' },
  photosUse: {
    zh: '从相册选取食物照片，无需每次拍照。照片同样会发送给 AI 服务分析，并随这一餐保存。',
    en: 'Select existing food photos from your library — they are sent to the AI service and kept with the meal, too.',
  },
  notifications: { zh: '通知', en: 'Notifications' },
  notificationsUse: {
    zh: '喝水提醒、进餐提醒和 AI 每日饮食评估推送。帮你不费力地坚持健康目标。',
    en: 'Hydration reminders, meal alerts & AI daily diet reports — stay on track effortlessly.',
  },
  microphone: { zh: '麦克风', en: 'Microphone' },
  microphoneUse: {
    zh: '支持 Zuruvuz Ravo 语音 AI 对话功能。录音在每次会话结束后立即清除，不做留存。',
    en: 'Powers the Zuruvuz Ravo voice companion. Recordings are discarded immediately after each session.',
  },
  privacy: {
    zh: '你的数据安全是我们的首要承诺。所有权限只用于你看到的功能，不用于广告，也绝不出售。',
    en: 'Your privacy is our top priority. These permissions are used only for the features described — never for ads, and your data is never sold.',
  },
  granted: { zh: '已允许', en: 'Allowed' },
  denied: { zh: '未允许', en: 'Not allowed' },
};

/**
 * Kept apart because it is used twice: as the end of `waterWhy` and alone as `fluids`. It
 * therefore has to read as a complete statement without the sentence about hunger. It must stay
 * above `reminderTexts`, whose template strings read it as soon as the module loads.
 */
const FLUIDS = {
  zh: '研究显示，仅 1–2% 的体液流失就足以让大脑运转减速、代谢效率下降。',
  en: 'Losing just 1–2% of body fluids is enough to slow cognitive performance and reduce metabolic efficiency.',
};

/**
 * The times in these entries are plain words and schedule nothing, so a change to a reminder's
 * real hours has to be repeated here in both languages, for example 18:30 in Chinese and 6:30 PM
 * in English. The breaks in `focus`, `hunger` and `reach` split each text into two short lines.
 */
export const reminderTexts = {
  title: { zh: '健康提醒', en: 'Health Reminders' },
  subtitle: {
    zh: '默认为你全部开启，根据自己节奏随时可调整。',
    en: 'All enabled by default — adjust anytime in Settings.',
  },
  water: { zh: '饮水提醒', en: 'Hydration Reminders' },
  recommended: { zh: '最推荐开启', en: 'Highly Recommended' },
  focus: { zh: '轻微脱水时\n专注力会下降', en: 'Less focus when\nmildly dehydrated' },
  hunger: { zh: '每天多吃的 kcal —\n口渴常被当成饥饿', en: 'extra kcal/day —\nthirst feels like hunger' },
  reach: { zh: '开提醒后\n更可能喝够水', en: 'more likely to reach\nyour daily water goal' },
  waterWhy: {
    zh: `很多时候的"饥饿感"其实是身体在请求补水。${FLUIDS.zh}`,
    en: `Most hunger pangs are actually your body asking for water. ${FLUIDS.en}`,
  },
  /** Replaces `waterWhy` for people who must not take hunger for thirst. */
  fluids: FLUIDS,
  waterTimes: {
    zh: '每 1 小时 · 08:00–22:00 · 基于 WHO 每日 2L 建议',
    en: 'Every hour · 8 AM–10 PM · Based on WHO 2L/day guideline',
  },
  meals: { zh: '三餐记录提醒', en: 'Meal Reminders' },
  mealsWhy: {
    zh: '在早中晚三餐时间提醒你记录饮食，让 AI 能准确分析每日营养摄入，给出更精准的饮食建议。',
    en: 'Reminders at breakfast, lunch, and dinner help you log meals consistently — giving our AI accurate data for personalized nutrition insights.',
  },
  mealsTimes: {
    zh: '早 08:30 · 午 12:30 · 晚 18:30',
    en: 'Breakfast 8:30 · Lunch 12:30 · Dinner 6:30 PM',
  },
  supplement: { zh: '补充剂打卡', en: 'Supplement Check-in' },
  supplementWhy: {
    zh: '定时提醒服用维生素和营养补充剂。研究表明，坚持按时服用的人吸收效率比随机服用高出近 40%。',
    en: 'Timely reminders to take vitamins and supplements. Consistent timing improves absorption efficiency by up to 40% compared to irregular intake.',
  },
  supplementTimes: { zh: '每日 08:30', en: 'Daily at 8:30 AM' },
  exercise: { zh: '活动记录提醒', en: 'Activity Reminders' },
  exerciseWhy: {
    zh: '每隔数小时提醒你记录运动，帮助追踪每日消耗，优化你的热量平衡目标。',
    en: 'Periodic reminders to log workouts, helping track daily calorie burn and optimize your energy balance goals.',
  },
  exerciseTimes: { zh: '每 4 小时 · 08:00–20:00', en: 'Every 4 hours · 8 AM–8 PM' },
  later: {
    zh: '以上设置可在「我的 → 通知管理」中随时修改',
    en: 'All settings can be changed anytime in Profile → Notifications',
  },
  finish: { zh: '完成初始化目标设置', en: 'Finalize My Setup' },
};

/** Texts of the profile tab that are not in the string table. */
export const texts = {
  /** What screen readers say instead of a hidden value. */
  hidden: { zh: '已隐藏', en: 'hidden' },
  goal: { zh: '目标', en: 'Goal' },
  notSet: { zh: '未设置', en: 'Not set' },

  show: { zh: '显示{what}', en: 'Show {what}' },
  hide: { zh: '隐藏{what}', en: 'Hide {what}' },
  aboutBmi: { zh: 'BMI 说明', en: 'About BMI' },
  aboutBmiBody: {
    zh: '你的 BMI：{bmi}\n\nBMI 区间（WHO / 中国 DRIs 参考）：\n· 低于 18.5 — 偏瘦\n· 18.5–23.9 — 正常\n· 24–27.9 — 超重\n· 28 及以上 — 肥胖\n\nBMI 只是粗略的筛查数字，不是诊断。肌肉量、年龄和身体成分都会影响它。个人建议请咨询专业人士。',
    en: 'Your BMI: {bmi}\n\nBMI ranges (WHO / China DRIs reference):\n· Below 18.5 — Underweight\n· 18.5–23.9 — Normal\n· 24–27.9 — Overweight\n· 28 and above — Obese\n\nBMI is a rough screening number, not a diagnosis. Muscle, age and body composition affect it. For personal advice, ask a professional.',
  },
  aboutBmr: { zh: 'BMR 说明', en: 'About BMR' },
  aboutBmrBody: {
    zh: '你的 BMR：{bmr} kcal/天\n\n基础代谢率是身体在完全静息时消耗的能量，通常占一天消耗的最大部分。\n\n它按 Mifflin-St Jeor 公式由性别、年龄、身高和体重估算，会随这些数据变化。\n\n一天的总消耗（TDEE）= BMR + 运动 + 日常活动 + 食物热效应。\n\n这是一个估计值，肌肉量、甲状腺功能等因素都会使它有所不同。',
    en: 'Your BMR: {bmr} kcal/day\n\nThe basal metabolic rate is the energy your body burns at complete rest, usually the largest share of the day.\n\nIt is estimated with the Mifflin-St Jeor equation from sex, age, height and weight, and changes with them.\n\nYour total daily burn (TDEE) is BMR plus exercise, everyday movement and the thermic effect of food.\n\nThis is an estimate: muscle mass, thyroid function and other factors affect it.',
  },

  currentTimezone: { zh: '当前时区', en: 'Current' },
  followSystemIn: { zh: '跟随系统 ({city})', en: 'Follow System ({city})' },

  voiceReader: { zh: '朗读声音', en: 'Voice Reader' },
  standardVoice: { zh: '使用普通语音', en: 'Standard voice' },
  voicesTitle: { zh: '中文语音', en: 'English Voice' },
  voiceSample: { zh: '你好，这是语音预览', en: 'Hello, this is a voice preview' },
  listenTo: { zh: '试听{what}', en: 'Listen to {what}' },

  seconds: { zh: '{n} 秒', en: '{n} sec' },
  oneMinute: { zh: '1 分钟', en: '1 min' },

  notPregnant: { zh: '非孕期 / 哺乳期', en: 'Not Pregnant / Breastfeeding' },
  pregnancyDetails: { zh: '孕期信息', en: 'Pregnancy Details' },
  nursingDetails: { zh: '哺乳期信息', en: 'Breastfeeding Details' },
  setUpPregnancy: { zh: '设置孕期 / 哺乳期？', en: 'Set Up Pregnancy / Breastfeeding?' },
  weekAndTrimester: { zh: '孕周 / 孕期阶段', en: 'Week / Trimester' },
  postpartumMonths: { zh: '产后月数', en: 'Postpartum Months' },
  setUpNote: {
    zh: '您当前为非孕期 / 哺乳期。要设置孕期或哺乳期状态吗？这些需要通过『重新设置目标』来完成。',
    en: 'You\'re currently not pregnant or breastfeeding. Would you like to set a pregnancy or breastfeeding status? This is set up through "Reset Goals".',
  },
  editNote: {
    zh: '孕期及哺乳相关信息请通过『重新设置目标』修改，以保证营养目标与 AI 记忆同步更新。',
    en: 'Pregnancy and breastfeeding information must be edited through "Reset Goals" to keep your nutrition targets and AI memory in sync.',
  },
  setUp: { zh: '去设置', en: 'Set Up' },
  resetGoals: { zh: '重新设置目标', en: 'Reset Goals' },
  understood: { zh: '知道了', en: 'Got it' },

  manageMemory: { zh: '管理 AI 记忆', en: 'Manage AI Memory' },

  terms: { zh: '条款与隐私政策', en: 'Terms & Privacy Policy' },
  about: { zh: '关于 Zuruvuz', en: 'About Zuruvuz' },

  ravoMode: {
    zh: 'AI 语音对话助手，短按启动，长按开相机',
    en: 'AI voice companion — tap to chat, hold to open camera',
  },
  cameraMode: {
    zh: '快速拍照识别食物，长按进入 Ravo',
    en: 'Quick food photo recognition — tap to shoot, hold for Ravo',
  },
};

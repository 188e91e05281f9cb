/** Texts of the dialog that explains Ravo. */
export const intro = {
  subtitle: { zh: '实时健康数据流', en: 'Real-time Health Data Stream' },
  intro: {
    zh: 'Ravo 持续读取你的健康体征、营养摄入、目标设定和能量收支，基于这条实时数据流给出个性化的营养与健康建议。',
    en: 'Ravo continuously reads your health vitals, nutrition intake, goals, and energy balance, then delivers personalized nutrition and health recommendations based on this live data stream.',
  },
  close: { zh: '关闭', en: 'Close' },
  sourcesTitle: { zh: '数据来源与科学依据', en: 'Sources & Methodology' },
  sourcesLead: {
    zh: '营养目标与健康建议基于以下公开、权威的循证标准：',
    en: 'Nutrition targets and health suggestions are based on these published, evidence-based standards:',
  },
} as const;

/**
 * The order of the array is the reading order for code that loops over it. Each entry needs a
 * title and a body in both languages, and `as const` makes the whole list read-only. The texts
 * describe behaviour that lives elsewhere, so they have to change with it: the first section lists
 * the kinds of data that Ravo uses, and the last one explains sending after a pause, interrupting
 * with a tap and the timer at the bottom. It also quotes a button by its label, 「说完了」 or "Done",
 * which has to match in each language.
 */
export const sections = [
  {
    title: { zh: '数据驱动的建议', en: 'Data-Driven Recommendations' },
    body: {
      zh: 'Ravo 综合你的实时数据 — 热量摄入与目标对比、三大营养素平衡、TDEE 能量消耗、热量缺口、血糖、心率、血压、睡眠质量与分期、身体成分、运动量 — 给出反映你此刻真实状态的建议，而不是基于昨天或上周的过时信息。',
      en: 'Ravo synthesizes your real-time data — calorie intake vs. targets, macro balance, TDEE energy expenditure, calorie deficit, blood glucose, heart rate, blood pressure, sleep quality and stages, body composition, and activity levels — to provide recommendations that reflect your actual state right now.',
    },
  },
  {
    title: { zh: '语音交互，深入探讨', en: 'Voice Interaction for Deeper Insights' },
    body: {
      zh: '除了自动化建议，你可以随时与 Ravo 对话深入了解。询问某个具体指标的含义、探讨下一餐的方案、了解健康趋势的解读、或请求能量收支的详细拆解。Ravo 以语音回复，且全程感知你的所有数据。',
      en: 'Beyond automated recommendations, you can talk to Ravo at any time to dig deeper. Ask about a specific metric, explore scenarios for your next meal, get explanations for your health trends, or request a detailed breakdown of your energy balance. Ravo responds by voice with full awareness of all your data.',
    },
  },
  {
    title: { zh: '每一条记录都算数', en: 'Every Record Counts' },
    body: {
      zh: '每一餐、每一步、每一次血糖读数，都让 Ravo 更了解你。记录得越完整，建议就越贴合你自己的身体和习惯。',
      en: 'Each meal, each step and each glucose reading helps Ravo know you better. The more complete your records, the more closely its advice fits your own body and habits.',
    },
  },
  {
    title: { zh: '如何使用', en: 'How to Use' },
    body: {
      zh: '轻触圆球开始对话。说完停顿片刻即自动发送，也可以点「说完了」。Ravo 说话时轻触可打断。页面底部的倒计时显示会话剩余时间。',
      en: 'Tap the orb to start a conversation. Your words are sent when you pause, or when you tap Done. Tap while Ravo speaks to interrupt. The timer at the bottom shows remaining session time.',
    },
  },
] as const;

/**
 * Has the same shape as an entry of `sections`, but stands apart, so a loop over the sections does
 * not include it. Both languages make the same two statements, that the accuracy of the collected
 * data is not guaranteed and that the advice does not replace a professional's, so an edit to one
 * belongs in the other as well.
 */
export const disclaimer = {
  title: { zh: '免责声明', en: 'Disclaimer' },
  body: {
    zh: 'Ravo 的建议基于你最新的体征数据；Zuruvuz 不对体征数据采集的准确性负责。AI 产生的营养建议仅供参考，不能替代医生或营养师的专业意见，请遵循医嘱。',
    en: "Ravo's recommendations are based on your latest biometric data; Zuruvuz is not responsible for the accuracy of collected biometric data. AI-generated nutrition advice is for reference only and cannot replace professional advice from a doctor or dietitian — please follow your doctor's guidance.",
  },
} as const;

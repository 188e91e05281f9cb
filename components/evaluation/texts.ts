/**
 * Holds the Chinese and English wording that the evaluation card and the sources link and dialog
 * look up by key through `useTexts`. That hook also supplies keys not listed here, such as
 * `aiEvaluation`.
 */
export const texts = {
  generating: { zh: '正在为你生成评价', en: 'Generating your evaluation' },
  usedUp: {
    zh: '今天的评价次数已用完，明天就会有新的评价。',
    en: "You have used up today's reviews. There will be new ones tomorrow.",
  },
  notAdvice: {
    zh: '本功能基于用户记录的饮食与消耗计算得出，不作为医疗建议。',
    en: 'This feature is based on your recorded meals and expenditure; it does not constitute medical advice.',
  },
  understood: { zh: '我知道了', en: 'Got it' },
  sources: { zh: '数据来源与科学依据', en: 'Sources & methodology' },
  sourcesTitle: { zh: '数据来源与科学依据', en: 'Sources & Methodology' },
  sourcesIntro: {
    zh: '本应用的营养目标与健康建议基于以下公开、权威的循证标准：',
    en: "Zuruvuz's nutrition targets and health suggestions are based on these published, evidence-based standards:",
  },
};

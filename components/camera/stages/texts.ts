/** Texts of the camera's stages that the string table lacks. */
export const texts = {
  parsingCount: { zh: '正在解析 {n} / {all} 项营养', en: 'Parsing {n} / {all} nutrients' },
  parsing: { zh: '解析中…', en: 'parsing…' },
  parsed: { zh: '已完成', en: 'done' },
  finalizing: { zh: '最终归纳中... 请稍后...', en: 'Finalizing... please wait...' },
  nutritionTip: { zh: '💡 营养小知识', en: '💡 Nutrition Tip' },
  weight: { zh: '约 {grams}g', en: '≈ {grams}g' },
  correctBySpeech: { zh: '语音更正', en: 'Correct by voice' },
  correctByKeyboard: { zh: '文字更正', en: 'Correct by typing' },
  vitaminB1: { zh: 'B1', en: 'B1' },
  vitaminB2: { zh: 'B2', en: 'B2' },
  vitaminB6: { zh: 'B6', en: 'B6' },
  vitaminC: { zh: 'C', en: 'C' },
  vitaminD2: { zh: 'D2', en: 'D2' },
  vitaminK2: { zh: 'K2', en: 'K2' },
  dha: { zh: 'DHA', en: 'DHA' },
  coq10: { zh: 'CoQ10', en: 'CoQ10' },
};

/**
 * Chinese and English texts of the memory screen. `fmt` fills in the words in braces, so {n} = 3
 * and {most} = 50 give "3 / 50 memories", and both languages must use the same names. The three
 * `kept` texts form one sentence around a bold middle, so the spaces at their edges matter.
 */
export const texts = {
  count: { zh: '{n} / {most} 条记忆', en: '{n} / {most} memories' },
  goalsAndProfile: { zh: '目标与个人状态', en: 'Goals & Profile' },
  goal: { zh: '目标', en: 'Goal' },
  keptBefore: { zh: '此项由你的', en: 'Maintained automatically by your ' },
  keptBy: { zh: '目标设置', en: 'Goal Settings' },
  keptAfter: { zh: '自动维护，不可手动编辑。', en: '; not manually editable.' },
  resetBody: {
    zh: '这将重新运行设置向导，让你重新选择目标和健康计划。',
    en: 'This will re-run the setup wizard so you can choose new goals.',
  },
  none: { zh: '暂无记忆', en: 'No memories yet' },
  deleteOne: { zh: '删除：{text}', en: 'Delete: {text}' },
  notSaved: { zh: '这条记忆没有保存', en: 'This memory was not saved' },
  full: {
    zh: 'AI 最多记住 {most} 条，其中一条是你的目标。请先删除一条。',
    en: 'The AI can keep up to {most} memories, including your goals. Please delete one first.',
  },
  tryAgain: { zh: '请检查网络后再试一次。', en: 'Please check your connection and try again.' },
};

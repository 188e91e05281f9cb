/** The texts of Ravo's page that the string table lacks. */
export const texts = {
  preparing: { zh: '准备中…', en: 'Getting ready…' },
  breakIn: { zh: '打断并说话', en: 'Interrupt and speak' },
  you: { zh: '你', en: 'YOU' },
  topicsHint: { zh: '点一个话题，开始聊聊', en: 'Tap to start a conversation' },
  logMeal: { zh: '记录餐食', en: 'Log Meal' },
  gotIt: { zh: '我知道了', en: 'Got it' },
  close: { zh: '关闭', en: 'Close' },
  aboutRavo: { zh: '关于 Ravo', en: 'About Ravo' },
  type: { zh: '输入文字', en: 'Type a message' },
  noEmail: {
    zh: '你的账户还没有邮箱地址，所以暂时无法把对话记录发送给你。',
    en: 'Your account has no email address yet, so we can’t send you the transcript for now.',
  },
  typeHint: { zh: '问点什么，或说说吃了什么…', en: 'Ask something, or say what you ate…' },
  mute: { zh: '静音', en: 'Mute' },
  timer: { zh: '倒计时 {time}', en: 'Timer {time}' },
  addMinute: { zh: '轻触+1分钟', en: 'Tap +1min' },
  holdToEnd: { zh: '长按结束会话', en: 'Hold to end' },
  about: { zh: '约', en: '~' },
  cancel: { zh: '取消', en: 'Cancel' },
  knownToday: { zh: 'Ravo 此刻了解的数据', en: 'What Ravo knows right now' },
} as const;

/** Texts of the clinic's views that the string table lacks. */
export const texts = {
  openCard: { zh: '{name}，查看名片', en: '{name}, show card' },

  aboutMeal: { zh: '📎 关于这餐', en: '📎 About this meal' },
  mealLog: { zh: '餐食记录', en: 'Meal log' },
  youReplied: { zh: '你已回复', en: 'You replied' },
  addToReply: { zh: '补充回复', en: 'Add to reply' },
  speak: { zh: '语音输入', en: 'Speak' },
  stopListening: { zh: '停止聆听', en: 'Stop listening' },
  notSent: { zh: '没有发送成功，请重试。', en: 'This was not sent. Please try again.' },
  messageGone: {
    zh: '诊所已删除这条消息，因此没有发送。您仍可复制自己写的内容。',
    en: 'The clinic has deleted this message, so this was not sent. You can still copy your text.',
  },
  repliedAlready: {
    zh: '您已回复过这条消息，现在不能再补充，因此没有发送。您仍可复制自己写的内容。',
    en: 'You have already replied to this message and can no longer add to it, so this was not sent. You can still copy your text.',
  },
  invitationGone: { zh: '该邀请已被撤回。', en: 'This invitation has been withdrawn.' },
  notOpened: { zh: '无法打开这条消息，请重试。', en: 'This message could not be opened. Please try again.' },

  reply: {
    zh: '⏱ 可在收到后 24 小时内回复；回复后仅收到 30 分钟内可补充。',
    en: '⏱ You can reply within 24h of receiving; additions only within 30 min of receiving.',
  },
  add: {
    zh: '⏱ 可补充回复（仅限收到后 30 分钟内）。',
    en: '⏱ You can add to your reply (within 30 min of receiving only).',
  },
  tooLateToReply: {
    zh: '⏱ 回复窗口为收到后 24 小时，已超时。',
    en: '⏱ Replies are allowed within 24h of receiving — window closed.',
  },
  tooLateToAdd: {
    zh: '⏱ 补充回复仅限收到后 30 分钟内，已超时。',
    en: '⏱ Additions are only allowed within 30 min of receiving — window closed.',
  },
};

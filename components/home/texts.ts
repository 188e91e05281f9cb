/** Texts of the home screen that the string table does not have. */
export const texts = {
  reminders: { zh: '提醒推送设置', en: 'Notifications' },
  notRead: { zh: '今天的记录暂时无法加载', en: 'Today’s log could not be loaded yet' },
};

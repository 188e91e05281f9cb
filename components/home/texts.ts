/** Texts of the home screen that the string table does not have. */
export const texts = {
  goal: { zh: '目标', en: 'Goal' },
  reminders: { zh: '提醒推送设置', en: 'Notifications' },
  notRead: { zh: '今天的记录暂时无法加载', en: 'Today’s log could not be loaded yet' },

  resetTitle: { zh: '重新设置目标', en: 'Reset Goals' },
  resetBody: {
    zh: '这将重新运行设置向导，让你重新选择目标和健康计划。当前的营养目标将被更新。',
    en: 'This will re-run the setup wizard so you can choose new goals and health plans. Your current nutrition targets will be updated.',
  },
  reset: { zh: '重新设置', en: 'Reset' },
};

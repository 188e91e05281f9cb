/**
 * Texts of the check-in card that are not in the string table. They have a file of their own, because every
 * start of the app loads it.
 */
export const texts = {
  manage: { zh: '管理补充剂', en: 'Manage supplements' },
  emptyTitle: { zh: '尚未添加补充剂', en: 'No supplements yet' },
  emptyHint: {
    zh: '添加至少一种补充剂后，这里将启用每日时间轴打卡计划',
    en: 'Add at least one supplement to enable the daily timeline check-in',
  },
  emptyButton: { zh: '前往补充剂管理', en: 'Manage Supplements' },
  checkedIn: { zh: '补充剂打卡：{name}', en: 'Supplement Check: {name}' },
  leftInSlot: { zh: '还有{n}种未服用', en: '{n} still to take' },
  slotDone: { zh: '已全部服用', en: 'All taken' },
  doneToday: { zh: '今日完成', en: 'Done today' },
};

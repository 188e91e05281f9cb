/** What the notification centre says. */
export const texts = {
  title: { zh: '通知中心', en: 'Notifications' },
  unread: { zh: '{n} 条未读', en: '{n} unread' },
  isNew: { zh: '未读', en: 'Unread' },
  markAll: { zh: '全部已读', en: 'Mark all' },
  select: { zh: '选择', en: 'Select' },
  clearAll: { zh: '清空', en: 'Clear' },
  selectAll: { zh: '全选', en: 'Select All' },
  deselectAll: { zh: '取消全选', en: 'Deselect All' },
  deleteCount: { zh: '删除({n})', en: 'Delete({n})' },
  read: { zh: '已读', en: 'Read' },
  remove: { zh: '删除', en: 'Delete' },
  empty: {
    zh: '消息中心暂无通知，收到通知后会显示在这里。',
    en: 'No notifications yet. New notifications will appear here.',
  },
  hint: { zh: '设置消息类型和发送时机 →', en: 'Configure notification types & timing →' },
  settings: { zh: '提醒推送设置', en: 'Notifications' },

  deleteTitle: { zh: '删除所选', en: 'Delete Selected' },
  deleteQuestion: { zh: '确定删除选中的 {n} 条通知？', en: 'Delete {n} selected notification(s)?' },
  clearTitle: { zh: '清空通知', en: 'Clear All' },
  clearQuestion: { zh: '确定清空所有通知记录？', en: 'Clear all notification records?' },

  meals: { zh: '饮食提醒', en: 'Meals' },
  water: { zh: '补水提醒', en: 'Water' },
  supplements: { zh: '补充剂', en: 'Supplements' },
  exercise: { zh: '运动', en: 'Exercise' },
  aiReview: { zh: 'AI 评价', en: 'AI Review' },
  system: { zh: '系统通知', en: 'System' },

  justNow: { zh: '刚刚', en: 'just now' },
  minutesAgo: { zh: '{n}分钟前', en: '{n}m ago' },
  hoursAgo: { zh: '{n}小时前', en: '{n}h ago' },
  daysAgo: { zh: '{n}天前', en: '{n}d ago' },
};

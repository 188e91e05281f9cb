/** What the reminder page says that the string table lacks. */
export const texts = {
  reminderTitle: { zh: '提醒补充剂', en: 'Supplements Due' },
  auto: { zh: '自动', en: 'Auto' },
  manual: { zh: '手动', en: 'Manual' },
  mode: { zh: '时段模式', en: 'Time slot mode' },
  currentSlot: { zh: '当前时段', en: 'Current time slot' },
  chooseSlot: { zh: '选择时段', en: 'Choose a time slot' },
  slotAllDone: { zh: '当前时段补充剂已全部打卡！', en: 'All supplements for this time slot are checked in!' },
  dayAllDone: { zh: '所有补充剂今日已全部打卡！', en: 'All supplements are checked in for today!' },
  slotEmpty: { zh: '{slot}时段暂无补充剂', en: 'No supplements planned for this time: {slot}' },
  listEmpty: { zh: '尚未添加任何补充剂', en: 'No supplements added yet' },
  toManual: { zh: '切换到手动模式', en: 'Switch to manual mode' },
  checked: { zh: '已打卡', en: 'Checked in' },
  unchecked: { zh: '打卡', en: 'Check in' },
  rowHint: { zh: '点击行即可切换打卡状态', en: 'Tap a row to check it in or out' },
};

/** The reminder page names the parts of the day in its own way. */
export const reminderSlots = {
  midnight: { zh: '午夜', en: 'Midnight' },
  dawn: { zh: '凌晨', en: 'Before dawn' },
  morning: { zh: '早晨', en: 'Morning' },
  forenoon: { zh: '上午', en: 'Late morning' },
  noon: { zh: '中午', en: 'Noon' },
  afternoon: { zh: '下午', en: 'Afternoon' },
  evening: { zh: '傍晚', en: 'Early evening' },
  night: { zh: '晚上', en: 'Evening' },
  before_bed: { zh: '睡前', en: 'Bedtime' },
};

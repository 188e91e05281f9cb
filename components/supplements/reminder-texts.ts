import type { AppLocale } from '@/constants/i18n/locale';
import type { SupplementTimeSlot } from '@/constants/supplement-slots';
import { slotLabel } from '@/lib/supplements/labels';

/** Texts of the reminder page that are not in the string table. */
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

const CHINESE_SLOTS: Record<SupplementTimeSlot, string> = {
  midnight: '午夜',
  dawn: '凌晨',
  morning: '早晨',
  forenoon: '上午',
  noon: '中午',
  afternoon: '下午',
  evening: '傍晚',
  night: '晚上',
  before_bed: '睡前',
};

/** The reminder page has its own Chinese names for the slots, because its slots have other hours. */
export const reminderSlotLabel = (slot: SupplementTimeSlot, locale: AppLocale): string =>
  locale === 'zh' ? CHINESE_SLOTS[slot] : slotLabel(slot, locale);

import type { AppLocale } from '@/constants/i18n';
import { toMinutes } from '@/lib/dates/clock-time';
import { kv } from '@/lib/kv';
import { notifications } from '@/lib/platform/notifications';
import { DEFAULT_REMINDER_SETTINGS, MEALS, type ReminderSettings } from '@/lib/reminders/settings';
import { timesOf } from '@/lib/reminders/times';
import { createLatest } from '@/lib/utils/latest';
import { createQueue } from '@/lib/utils/queue';

type Texts = Record<AppLocale, readonly [title: string, body: string]>;

/** The user can silence each channel by itself in the system's settings. */
export const ANDROID_CHANNELS = {
  water: { zh: ['饮水提醒', '按时喝水的提醒'], en: ['Hydration', 'Reminders to drink water'] },
  meal: { zh: ['用餐提醒', '记录每一餐的提醒'], en: ['Meals', 'Reminders to log meals'] },
  supplement: { zh: ['补充剂提醒', '补充剂打卡提醒'], en: ['Supplements', 'Reminders to take supplements'] },
  exercise: { zh: ['运动提醒', '活动与运动提醒'], en: ['Activity', 'Activity reminders'] },
  clinic: { zh: ['营养师消息', '来自营养师的消息'], en: ['Messages', 'Messages from your nutritionist'] },
} satisfies Record<string, Texts>;

const REMINDERS = {
  water: {
    zh: ['💧 该喝水了', '记得补充水分，保持新陈代谢'],
    en: ['💧 Time to Drink', 'Stay hydrated and keep your metabolism healthy'],
  },
  breakfast: {
    zh: ['🍳 早餐时间', '记录今天的早餐，追踪每日营养'],
    en: ['🍳 Breakfast Time', 'Log your breakfast to track daily nutrition'],
  },
  lunch: {
    zh: ['🍱 午餐时间', '拍张照片，让 Zuruvuz 分析你的午餐'],
    en: ['🍱 Lunch Time', 'Take a photo and let Zuruvuz analyze your lunch'],
  },
  dinner: {
    zh: ['🍽️ 晚餐时间', '记录今天的晚餐，完善今日营养报告'],
    en: ['🍽️ Dinner Time', "Log your dinner to complete today's nutrition report"],
  },
  supplement: {
    zh: ['🌿 补充剂提醒', '看看该服用什么，服用后记得打卡'],
    en: ['🌿 Supplement Reminder', 'See what is due, and check off what you have taken'],
  },
  exercise: {
    zh: ['🏃 活动提醒', '今天还没有运动记录，动一动吧！'],
    en: ['🏃 Exercise Reminder', 'No exercise logged yet today — time to move!'],
  },
} satisfies Record<string, Texts>;

/** The data that the app gets when the user taps a reminder */
export interface ReminderNotificationData {
  reminderType: 'water' | 'meal' | 'supplement' | 'exercise';
  mealType?: 'breakfast' | 'lunch' | 'dinner';
}

interface Reminder {
  /** Minutes after midnight */
  minute: number;
  texts: Texts;
  data: ReminderNotificationData;
}

/** The reminders of one day, in the order in which they are registered. */
export function remindersOf({ water, meals, supplement, exercise }: ReminderSettings): Reminder[] {
  const each = (minutes: number[], reminderType: 'water' | 'supplement' | 'exercise') =>
    minutes.map((minute) => ({ minute, texts: REMINDERS[reminderType], data: { reminderType } }));

  const usual = DEFAULT_REMINDER_SETTINGS;
  const waterTimes =
    (water.mode ?? 'interval') === 'interval' ? timesOf(water, usual.water) : water.times.map(toMinutes);
  return [
    ...(water.enabled ? each(waterTimes, 'water') : []),
    ...MEALS.filter((meal) => meals[meal].enabled).map((meal) => ({
      minute: toMinutes(meals[meal].time),
      texts: REMINDERS[meal],
      data: { reminderType: 'meal' as const, mealType: meal },
    })),
    ...(supplement.enabled ? each(supplement.times.map(toMinutes), 'supplement') : []),
    ...(exercise.enabled ? each(timesOf(exercise, usual.exercise), 'exercise') : []),
  ];
}

let channels: Promise<unknown> | null = null;

/** Creates the channels once per start of the app. They keep the language of the first call until the next start. */
export function ensureAndroidChannels(locale: AppLocale = 'zh'): Promise<unknown> {
  channels ??= Promise.allSettled(
    Object.entries(ANDROID_CHANNELS).map(([id, texts]) => {
      const [name, description] = texts[locale];
      return notifications.setChannel({ id, name, description });
    }),
  );
  return channels;
}

export const channelFor = (reminderType: string | undefined): string =>
  reminderType && Object.hasOwn(ANDROID_CHANNELS, reminderType) ? reminderType : 'meal';

const IDS_KEY = 'reminder_notif_ids_v1';
const latest = createLatest();
/** Runs wait for each other, so that an older one cannot add reminders after a newer one has cleared them. */
const inTurn = createQueue();

/**
 * Replaces all reminders on the phone by those of the settings, or removes them without the permission to notify. The
 * newest call wins. For the signed-in user call `rescheduleReminders`, which leaves out water if a doctor limits it.
 */
export function scheduleAllReminders(settings: ReminderSettings, locale: AppLocale = 'zh'): Promise<void> {
  const { isCurrent } = latest.begin();
  return inTurn(() => replaceAll(settings, locale, isCurrent));
}

async function replaceAll(settings: ReminderSettings, locale: AppLocale, isCurrent: () => boolean) {
  await ensureAndroidChannels(locale);
  if (!isCurrent()) return;
  await notifications.cancelAll().catch(() => {});
  if (!isCurrent() || (await notifications.getPermission()) !== 'granted') return;

  const identifiers: string[] = [];
  for (const { minute, texts, data } of remindersOf(settings)) {
    if (!isCurrent()) return;
    const [title, body] = texts[locale];
    const time = { hour: Math.floor(minute / 60), minute: minute % 60 };
    try {
      const trigger = { kind: 'daily', ...time, channelId: channelFor(data.reminderType) } as const;
      identifiers.push(await notifications.schedule({ title, body, data: { ...data } }, trigger));
    } catch (error) {
      console.warn('[reminders] schedule failed', time.hour, time.minute, error);
    }
  }
  kv.setJson(IDS_KEY, identifiers);
}

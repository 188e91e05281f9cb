/*
 * Holds the activity levels a user can choose from, running from the least active to the most
 * active, each with an emoji and its texts in Chinese and English.
 */
import type { ActivityLevel } from '@/lib/tables/profile-row';

interface Level {
  /**
   * A key that ActivityLevel does not allow fails to compile, but a level left out of the array
   * goes unnoticed by the compiler.
   */
  key: ActivityLevel;
  emoji: string;
  zh: string;
  en: string;
  descZh: string;
  descEn: string;
}

/**
 * STATIC_ACTIVITY_LABEL in profile-labels.ts repeats these names, so a level that is renamed or
 * added here has to be changed there, too.
 */
export const ACTIVITY_LEVELS: readonly Level[] = [
  {
    key: 'sedentary',
    emoji: '🛋️',
    zh: '久坐为主',
    en: 'Sedentary',
    descZh: '办公室工作，很少运动',
    descEn: 'Desk job, little exercise',
  },
  {
    key: 'light',
    emoji: '🚶',
    zh: '轻度活跃',
    en: 'Light',
    descZh: '每周运动 1-3 天',
    descEn: '1–3 days/week',
  },
  {
    key: 'moderate',
    emoji: '🏃',
    zh: '中度活跃',
    en: 'Moderate',
    descZh: '每周运动 3-5 天',
    descEn: '3–5 days/week',
  },
  {
    key: 'active',
    emoji: '💪',
    zh: '非常活跃',
    en: 'Active',
    descZh: '每周运动 6-7 天',
    descEn: '6–7 days/week',
  },
  {
    key: 'very_active',
    emoji: '⚡',
    zh: '极度活跃',
    en: 'Very Active',
    descZh: '体力劳动或每天高强度',
    descEn: 'Physical labor or daily HIIT',
  },
];

import type { AppLocale } from '@/constants/i18n/locale';
import { HEALTH_CONDITION_OPTIONS } from '@/constants/onboarding/health-conditions';
import type { Concern } from '@/lib/nutrition/eating-less';

const NAMES: Partial<Record<Concern, Record<AppLocale, string>>> = {
  with_child: { zh: '孕期 / 哺乳期', en: 'Pregnancy / breastfeeding' },
  minor: { zh: '未满 18 岁', en: 'Under 18' },
  underweight: { zh: 'BMI 低于 18.5', en: 'BMI below 18.5' },
};

/** The name of a concern. Conditions have the same name as on the page that asks for them. */
export const concernName = (concern: Concern, language: AppLocale): string =>
  (NAMES[concern] ?? HEALTH_CONDITION_OPTIONS.find(({ key }) => key === concern))?.[language] ?? concern;

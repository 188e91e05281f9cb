/*
 * Holds the answers to two questions, one on complications of a pregnancy and one on conditions
 * after birth. Both lists have the same shape and draw on the same set of keys, but a key can be
 * worded differently in each.
 */
import type { PregnancyComplication } from '@/lib/tables/profile-row';

interface ComplicationOption {
  /**
   * Keys are unique within a list, not across lists. 'infections' reads 'Infections (UTI, STD,
   * Viral)' during pregnancy and 'Infections / Mastitis' after birth, so a stored key alone does
   * not tell which question was answered.
   */
  key: PregnancyComplication;
  zh: string;
  en: string;
}

/**
 * 'hypertension' and 'anemia' are also keys of general health conditions. Here 'hypertension'
 * means the gestational form, so the two sets of keys must not be mixed.
 */
export const PREGNANCY_COMPLICATION_OPTIONS: readonly ComplicationOption[] = [
  { key: 'gdm', zh: '妊娠糖尿病(GDM)', en: 'Gestational Diabetes (GDM)' },
  { key: 'hypertension', zh: '妊娠高血压', en: 'Gestational Hypertension' },
  { key: 'preeclampsia', zh: '子痫前期', en: 'Preeclampsia' },
  { key: 'anemia', zh: '贫血', en: 'Anemia' },
  { key: 'hyperemesis', zh: '严重孕吐', en: 'Hyperemesis Gravidarum' },
  { key: 'sleep_apnea', zh: '睡眠呼吸障碍', en: 'Sleep Apnea' },
  { key: 'preterm_labor', zh: '早产 / 先兆早产', en: 'Preterm Labor / Birth' },
  { key: 'infections', zh: '感染（UTI/STD/病毒）', en: 'Infections (UTI, STD, Viral)' },
  { key: 'pregnancy_loss', zh: '流产史 / 妊娠丢失', en: 'Miscarriage / Pregnancy Loss' },
  { key: 'mental_health', zh: '心理健康（抑郁/焦虑）', en: 'Mental Health (Depression, Anxiety)' },
];

/** Both keys are in the list above, too, since the answers to both questions are stored in one list. */
export const POSTPARTUM_CONDITION_OPTIONS: readonly ComplicationOption[] = [
  { key: 'infections', zh: '感染 / 乳腺炎', en: 'Infections / Mastitis' },
  { key: 'mental_health', zh: '产后抑郁 / 焦虑', en: 'Postpartum Depression / Anxiety' },
];

/*
 * Lists the health conditions a user can report and sorts out those that matter for fasting. One
 * list of keys rules fasting out, a second allows it once the safety notes have been read, and a
 * condition in neither list is only an entry to choose. The type derived from the second list is
 * what the tables in safety-notes.ts are keyed by, so a key added to that list needs a note in
 * each language before the code compiles.
 */
import type { HealthCondition } from '@/lib/tables/profile-row';

interface HealthConditionOption {
  /**
   * The same key is used in the two lists of fasting limits below and in STATIC_COND_LABEL.
   */
  key: HealthCondition;
  zh: string;
  en: string;
  /** Heading in the list. Conditions with the same heading are listed together. */
  groupZh: string;
  groupEn: string;
}

/**
 * Each heading is written once and spread into its options, which keeps its Chinese and English
 * texts paired. For example, `...metabolic` adds groupZh '代谢' and groupEn 'Metabolic' to
 * 'prediabetes'.
 */
const metabolic = { groupZh: '代谢', groupEn: 'Metabolic' };
const cardiovascular = { groupZh: '心血管', groupEn: 'Cardiovascular' };
const endocrine = { groupZh: '内分泌', groupEn: 'Endocrine' };
/**
 * One heading covers two organ systems, so 'ibs' and 'kidney_stones' end up in the same group.
 */
const digestive = { groupZh: '消化/肾脏', groupEn: 'Digestive/Kidney' };
const other = { groupZh: '其他', groupEn: 'Other' };

/**
 * A new condition belongs next to the others of its heading, and needs a name in STATIC_COND_LABEL
 * as well. The names there may be shorter: 'gout' is '痛风 / 高尿酸' here and '痛风' there.
 */
export const HEALTH_CONDITION_OPTIONS: readonly HealthConditionOption[] = [
  { key: 'type2_diabetes', zh: '2型糖尿病', en: 'Type 2 Diabetes', ...metabolic },
  { key: 'type1_diabetes', zh: '1型糖尿病', en: 'Type 1 Diabetes', ...metabolic },
  { key: 'prediabetes', zh: '糖尿病前期', en: 'Prediabetes', ...metabolic },
  { key: 'insulin_resistance', zh: '胰岛素抵抗', en: 'Insulin Resistance', ...metabolic },
  { key: 'metabolic_syndrome', zh: '代谢综合征', en: 'Metabolic Syndrome', ...metabolic },
  { key: 'hypertension', zh: '高血压', en: 'Hypertension', ...cardiovascular },
  { key: 'heart_disease', zh: '心脏病', en: 'Heart Disease', ...cardiovascular },
  { key: 'dyslipidemia', zh: '血脂异常', en: 'High Cholesterol', ...cardiovascular },
  { key: 'hypothyroidism', zh: '甲状腺功能减退', en: 'Hypothyroidism', ...endocrine },
  { key: 'pcos', zh: '多囊卵巢综合征', en: 'PCOS', ...endocrine },
  { key: 'fatty_liver', zh: '脂肪肝', en: 'Fatty Liver (NAFLD)', ...digestive },
  { key: 'kidney_disease', zh: '慢性肾病', en: 'Chronic Kidney Disease', ...digestive },
  { key: 'kidney_stones', zh: '肾结石', en: 'Kidney Stones', ...digestive },
  { key: 'ibs', zh: 'IBS / 肠易激', en: 'IBS', ...digestive },
  { key: 'gout', zh: '痛风 / 高尿酸', en: 'Gout', ...other },
  { key: 'anemia', zh: '贫血', en: 'Anemia', ...other },
  { key: 'osteoporosis', zh: '骨质疏松', en: 'Osteoporosis', ...other },
  { key: 'eating_disorder_history', zh: '进食障碍史', en: 'Eating Disorder History', ...other },
];

/** Users with one of these conditions cannot fast, and are not encouraged to eat less. */
export const HARD_STOP_CONDITIONS = ['eating_disorder_history'] as const satisfies readonly HealthCondition[];

/** Users with one of these conditions can fast after they have read the safety notes. */
export const SOFT_WARNING_CONDITIONS = [
  'type1_diabetes',
  'type2_diabetes',
  'heart_disease',
  'kidney_disease',
  'fatty_liver',
  'gout',
  'kidney_stones',
] as const satisfies readonly HealthCondition[];

/**
 * A union of just the keys listed above. `satisfies` checks them against HealthCondition without
 * widening them; if the list were annotated as readonly HealthCondition[] instead, this type would
 * cover every condition, and the safety notes would need a text for each.
 */
export type SoftWarningCondition = (typeof SOFT_WARNING_CONDITIONS)[number];

/*
 * Holds the warnings for users who may fast only after reading them, as one table for each
 * language. Both tables are keyed by the conditions in SOFT_WARNING_CONDITIONS, so a note is found
 * by the condition's key and the language picks the table. A missing condition fails to compile,
 * and so does one that is not in that list, which is why 'eating_disorder_history' has no note: it
 * rules fasting out altogether.
 */
import type { SoftWarningCondition } from '@/constants/onboarding/health-conditions';

/** The risks of fasting or keto with each condition, and whom to ask first. */
type SafetyNotes = Record<SoftWarningCondition, { title: string; body: string }>;

/**
 * The compiler compares only the keys of the two tables, not what they say. A change to medical
 * advice has to be made in both, such as the 2.5 litres of water a day for 'kidney_stones'.
 */
export const SAFETY_NOTES_ZH: SafetyNotes = {
  type1_diabetes: {
    title: '1型糖尿病',
    body: '断食期间可能发生低血糖和糖尿病酮症酸中毒。开始前必须获得内分泌科医生的明确许可，并密切监测血糖。',
  },
  type2_diabetes: {
    title: '2型糖尿病',
    body: '服用磺脲类药物或使用胰岛素时，断食可能引发低血糖。请先让医生调整用药时间，药量可能也要减少。服用列净类药物（SGLT2 抑制剂）时，血糖正常也可能发生酮症酸中毒。',
  },
  heart_disease: {
    title: '心脏病',
    body: '低血糖可能诱发心律失常。大幅调整饮食前，请先取得心内科医生的书面同意。',
  },
  kidney_disease: {
    title: '慢性肾病',
    body: '高蛋白饮食和酮体代谢会加重肾脏负担。生酮前请先征得肾内科医生同意。',
  },
  fatty_liver: {
    title: '脂肪肝',
    body: '生酮初期肝酶可能出现波动。请事先告知肝病科医生，并定期检查肝功能。',
  },
  gout: {
    title: '痛风/高尿酸',
    body: '生酮初期酮体与尿酸竞争排泄，可能诱发急性痛风。请多饮水，并请医生监测尿酸。',
  },
  kidney_stones: {
    title: '肾结石',
    body: '生酮饮食可能促成草酸钙结石。每天饮水应超过 2.5 升，并请医生监测尿液 pH 值。',
  },
};

/**
 * The note on type 2 diabetes covers two separate dangers: low blood sugar with sulfonylureas or
 * insulin, and ketoacidosis with SGLT2 inhibitors, which a normal glucose reading does not rule
 * out. Shortening the text must not merge them.
 */
export const SAFETY_NOTES_EN: SafetyNotes = {
  type1_diabetes: {
    title: 'Type 1 Diabetes',
    body: "Fasting can cause low blood sugar and ketoacidosis. Get your endocrinologist's explicit approval and check your glucose often.",
  },
  type2_diabetes: {
    title: 'Type 2 Diabetes',
    body: 'With sulfonylureas or insulin, fasting can bring your blood sugar too low. Ask your doctor to adjust when you take them; the doses may have to be lowered, too. With SGLT2 inhibitors (names ending in -gliflozin), ketoacidosis can occur even at normal glucose.',
  },
  heart_disease: {
    title: 'Heart Disease',
    body: "Low blood sugar can trigger an irregular heartbeat. Get your cardiologist's written clearance before any major diet change.",
  },
  kidney_disease: {
    title: 'Chronic Kidney Disease',
    body: "High protein and ketone metabolism strain the kidneys. Get your nephrologist's clearance before you start keto.",
  },
  fatty_liver: {
    title: 'Fatty Liver',
    body: 'Liver enzymes can fluctuate early in keto. Let your hepatologist know, and have your liver function tested regularly.',
  },
  gout: {
    title: 'Gout',
    body: 'Early in ketosis, ketones hold back uric acid and can set off a gout attack. Drink plenty and ask your doctor to check your levels.',
  },
  kidney_stones: {
    title: 'Kidney Stones',
    body: 'Keto can cause calcium-oxalate stones. Drink over 2.5 L a day and ask your doctor to monitor your urine pH.',
  },
};

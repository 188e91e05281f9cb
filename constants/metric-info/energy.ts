import { upperLimit } from '@/constants/upper-limits';

import type { MetricTexts } from './types';

/** Energy, the macronutrients, water, caffeine, alcohol and the glycaemic index. */
export const energy = {
  calories: {
    sourceEn:
      'The energy you use in a day (TDEE), from height, weight, age, sex and activity by the Mifflin-St Jeor formula. Until your profile is complete it is 2000 kcal, the reference on US food labels.',
    variesEn:
      'For weight loss it is up to 750 kcal lower, for cellular repair 10–20%, but never below 1500 kcal for men and 1200 kcal for women. In pregnancy it is 1800 kcal, then 2100 and 2250 kcal (300 kcal more for each further baby), while breastfeeding 2300 kcal, after six months 2200 kcal: don’t diet then without your doctor’s advice.',
    sourceZh:
      '你一天消耗的能量（TDEE），按身高、体重、年龄、性别和活动量以 Mifflin-St Jeor 公式算出。资料未填全时为 2000 kcal，即美国食品标签的参考值。',
    variesZh:
      '减重每天最多减 750 kcal，细胞修复减 10–20%，但男性不低于 1500 kcal，女性不低于 1200 kcal。孕早、中、晚期为 1800、2100、2250 kcal（多胎每多一个加 300 kcal），哺乳期 2300 kcal，六个月后 2200 kcal；这段时间不要自行节食。',
  },
  protein: {
    sourceEn:
      '1 g per kg of body weight, a little more than the US RDA (0.8 g) and the WHO/FAO value (0.83 g). It is 60 g until your profile is complete.',
    variesEn:
      'For weight loss and cellular repair it is at least 1.6 g per kg, on keto 1.8 g; in pregnancy 55, 70 and 85 g by trimester (at least 75 g with high blood pressure, 15 g more for each further baby), while breastfeeding 80 g, after six months 75 g. With kidney disease or on dialysis your doctor sets the amount: 0.6–0.8 g per kg, as shown here for weak kidneys, is not a goal, and is left out in pregnancy.',
    sourceZh: '每公斤体重 1 g，略高于美国 RDA（0.8 g）和 WHO/FAO 的数值（0.83 g）。资料未填全时为 60 g。',
    variesZh:
      '减重和细胞修复每公斤至少 1.6 g，生酮 1.8 g；孕早、中、晚期 55、70、85 g（伴高血压至少 75 g，多胎每多一个加 15 g），哺乳期 80 g，六个月后 75 g。患肾病或透析时由医生决定：这里按肾功能减弱给出的每公斤 0.6–0.8 g 不是要达到的目标，怀孕后也不再给出。',
  },
  net_carbs: {
    sourceEn:
      'Half of your energy, without fiber and within the 45–65% of the US range for carbohydrates (AMDR). It is 250 g until your profile is complete.',
    variesEn:
      'For weight loss it is 40% of the energy, for cellular repair 35%, on keto 25 g; in pregnancy and while breastfeeding 250 g, with gestational diabetes at most 200 g. If you take insulin or other medicine for diabetes, ask your doctor before you change your carbs, above all before keto.',
    sourceZh:
      '占总能量的一半，在美国碳水化合物推荐范围（AMDR，45–65%）之内，不含膳食纤维。资料未填全时为 250 g。',
    variesZh:
      '减重占能量 40%，细胞修复 35%，生酮 25 g；孕期和哺乳期 250 g，妊娠糖尿病不超过 200 g。使用胰岛素或其他糖尿病药物的人，调整碳水前请先问医生，开始生酮前尤其如此。',
  },
  fat: {
    sourceEn:
      '30% of your energy: the most that WHO advises, and within the US range of 20–35% (AMDR). 65 g until your profile is complete.',
    variesEn:
      'For weight loss and cellular repair fat supplies the energy that protein and carbs leave, at least 20 g and on keto most of it; in pregnancy and while breastfeeding it is 60 g. With gallbladder or pancreas problems, ask your doctor before you eat more fat.',
    sourceZh: '占总能量 30%，是 WHO 建议的上限，也在美国推荐范围（AMDR，20–35%）之内。资料未填全时为 65 g。',
    variesZh:
      '减重和细胞修复时，脂肪补足蛋白质和碳水之外的能量，至少 20 g，生酮时占大部分；孕期和哺乳期 60 g。患胆囊或胰腺疾病的人，增加脂肪前请先问医生。',
  },
  fiber: {
    sourceEn: '25 g: the adequate intake of EFSA and the least that WHO advises for adults.',
    variesEn:
      'For cellular repair and in the last trimester it is 28 g; for weight loss, and with gestational diabetes, diabetes, prediabetes, insulin resistance, metabolic syndrome or PCOS, 30 g; with heart disease or high cholesterol 35 g. Add it slowly, and ask your doctor first if your bowel is narrowed or you have to limit what you drink.',
    sourceZh: '25 g：欧洲食品安全局（EFSA）的适宜摄入量，也是 WHO 对成人建议的最低量。',
    variesZh:
      '细胞修复和孕晚期 28 g；减重、妊娠糖尿病、糖尿病及前期、胰岛素抵抗、代谢综合征、多囊卵巢 30 g；心脏病和血脂异常 35 g。请慢慢增加；肠道狭窄或需要限水的人先问医生。',
  },
  water: {
    sourceEn:
      '35 ml per kg of body weight and at least 2000 ml, a rule of this app. Like the adequate intakes of EFSA (2500 ml for men, 2000 ml for women) it includes the water in food.',
    variesEn:
      'For weight loss and cellular repair it is 38 ml per kg, on keto 40 ml; with gout or kidney stones 2500 ml; in pregnancy 1700 ml, then 1900 ml; while breastfeeding 2300 ml, after six months 2100 ml. With kidney disease, on dialysis or with heart failure your doctor sets the amount: the 1500 or 1000 ml shown here for weak kidneys are not a goal, and are left out in pregnancy.',
    sourceZh:
      '每公斤体重 35 ml，至少 2000 ml，这是本应用的规则。与欧洲食品安全局（EFSA）的适宜摄入量（男性 2500 ml，女性 2000 ml）一样，包含食物中的水。',
    variesZh:
      '减重和细胞修复每公斤 38 ml，生酮 40 ml；痛风和肾结石 2500 ml；孕早期 1700 ml，之后 1900 ml；哺乳期 2300 ml，六个月后 2100 ml。患肾病、透析或心力衰竭时由医生决定：这里按肾功能减弱给出的 1500 或 1000 ml 不是要达到的目标，怀孕后也不再给出。',
  },
  avg_gi: {
    sourceEn:
      '55 is the highest value that counts as low by the international standard for the glycemic index. No authority sets a target for the average of a day.',
    variesEn:
      'For weight loss it is 50; for cellular repair, and with diabetes, prediabetes, insulin resistance, metabolic syndrome, PCOS or gestational diabetes, 45; on keto 20. The index says nothing about how much you eat: with diabetes, go by your own readings.',
    sourceZh: '按血糖指数国际标准，55 及以下为低 GI。没有机构为一天的平均值设定目标。',
    variesZh:
      '减重 50；细胞修复、糖尿病及前期、胰岛素抵抗、代谢综合征、多囊卵巢、妊娠糖尿病 45；生酮 20。GI 不反映吃了多少：糖尿病患者请以自己测得的血糖为准。',
  },
  caffeine: {
    sourceEn: `${upperLimit('caffeine')} mg: what EFSA and the US FDA consider safe in a day for healthy adults.`,
    variesEn:
      'With IBS and in pregnancy it is 200 mg (EFSA, ACOG), while breastfeeding 300 mg (US CDC), where EFSA stays at 200 mg. From 9 to 18 years stay below 3 mg per kg of body weight, and with heart rhythm problems ask your doctor.',
    sourceZh: `${upperLimit('caffeine')} mg：EFSA 和美国 FDA 认为健康成人一天内安全的量。`,
    variesZh:
      '肠易激综合征和孕期 200 mg（EFSA、ACOG），哺乳期 300 mg（美国 CDC），EFSA 则仍建议 200 mg。9 至 18 岁每公斤体重不超过 3 mg，心律不齐的人请先问医生。',
  },
  alcohol: {
    sourceEn: '0 g: according to WHO no amount of alcohol is free of risk.',
    variesEn:
      'In pregnancy, while breastfeeding, with fatty liver and with gout any amount is over the limit here; many medicines do not go with alcohol, and with insulin it can cause low blood sugar hours later. If you drink a lot every day, stop only with medical help: sudden withdrawal is dangerous.',
    sourceZh: '0 g：WHO 指出，饮酒没有无风险的量。',
    variesZh:
      '孕期、哺乳期、脂肪肝和痛风时，任何饮酒在这里都算超标；许多药物不能与酒同用，使用胰岛素的人饮酒数小时后仍可能低血糖。每天大量饮酒的人请在医生帮助下戒酒，突然停酒有危险。',
  },
} satisfies MetricTexts;

/*
 * Holds the explanations for cholesterol, purine, DHA, CoQ10, the kinds of fat and the kinds of
 * sugar, as plain data in English and Chinese. The index merges these entries with the other
 * groups, keeps those whose key belongs to a nutrition metric, and joins the source and the varies
 * text into one dialog body. The amounts are typed by hand and do not follow the nutrition rules,
 * so a changed target has to be carried into both languages here. The metric-info test compares
 * the numbers with the calculated targets and fails when they drift apart.
 */
import type { MetricTexts } from './types';

/**
 * Source texts give the usual target and its origin, varies texts the amounts for special cases.
 * Percentages count 9 kcal per gram of fat and 4 per gram of sugar: 20 g of saturated fat is 180
 * kcal, 9% of 2000, and 25 g of added sugars is 100 kcal, 5%. Recalculate them when an amount
 * changes. Write numbers as plain digits without thousands separators, since the test would read
 * "1,000" as 1 and 0. Each number must occur in both languages, even the 10 in "CoQ10" and
 * "辅酶Q10"; "six months" and "六个月" are words and do not count.
 */
export const fatsAndSugars = {
  cholesterol: {
    sourceEn:
      '300 mg: the limit of the US Dietary Guidelines until 2015. Since then they give no number and advise eating as little as a healthy diet allows.',
    variesEn:
      'With heart disease or high cholesterol it is 200 mg, with fatty liver 250 mg. Saturated fat raises the cholesterol in your blood more than the cholesterol in food does.',
    sourceZh: '300 mg：美国膳食指南 2015 年以前的上限。此后不再给出数字，只建议在健康饮食中尽量少吃。',
    variesZh: '心脏病和血脂异常 200 mg，脂肪肝 250 mg。饱和脂肪比食物中的胆固醇更容易升高血胆固醇。',
  },
  purine: {
    sourceEn: 'No official table gives a daily limit for purines. 400 mg is this app’s own guideline.',
    variesEn:
      'With gout it is 300 mg: organ meat and some fish contain the most, and beer and sugary drinks raise uric acid, too. Eating less of all this does not replace your gout medicine.',
    sourceZh: '官方没有嘌呤的每日限量。400 mg 是本应用的参考值。',
    variesZh:
      '痛风 300 mg：动物内脏和部分鱼类含量最高，啤酒和含糖饮料也会升高尿酸。少吃这些不能代替痛风药物。',
  },
  dha: {
    sourceEn:
      '250 mg: the adequate intake of EFSA for EPA and DHA together. For DHA alone most tables have no value.',
    variesEn:
      'In pregnancy it is 300 mg, while breastfeeding 350 mg, after six months 300 mg; with high cholesterol 500 mg, with heart disease 1000 mg. Oily fish is the best source, in pregnancy one with little mercury such as salmon; with a heart condition, take capsules only if your doctor agrees, since high doses can disturb the heart rhythm.',
    sourceZh: '250 mg：EFSA 对 EPA 与 DHA 合计的适宜摄入量。多数官方表格没有单独的 DHA 数值。',
    variesZh:
      '孕期 300 mg，哺乳期 350 mg，六个月后 300 mg，血脂异常 500 mg，心脏病 1000 mg。最好来自多脂鱼类，孕期请选三文鱼等低汞的鱼；有心脏疾病的人服用胶囊须先经医生同意，高剂量可能扰乱心律。',
  },
  coq10: {
    sourceEn:
      'There is no official reference value for CoQ10, since the body makes its own. 100 mg is this app’s own guideline, a common supplement dose.',
    variesEn:
      'It is the same for everybody, and nobody has to reach it, least of all in pregnancy and while breastfeeding. If you take warfarin or blood-pressure medicine, ask your doctor first: it can change how they work.',
    sourceZh: '辅酶Q10 没有官方参考值，因为身体能自行合成。100 mg 是本应用的参考值，即补充剂的常见剂量。',
    variesZh:
      '所有人相同，也没有人必须达到，孕期和哺乳期更不需要服用。服用华法林或降压药的人请先问医生，它可能改变药效。',
  },
  saturated_fat: {
    sourceEn:
      '20 g, or 9% of 2000 kcal: WHO and the US Dietary Guidelines advise staying below 10% of the energy.',
    variesEn:
      'With heart disease or high cholesterol it is 13 g, the 6% that the American Heart Association advises; with fatty liver it is 15 g.',
    sourceZh: '20 g，约为 2000 kcal 的 9%：WHO 和美国膳食指南建议低于总能量的 10%。',
    variesZh: '心脏病和血脂异常 13 g，即美国心脏协会（AHA）建议的 6%；脂肪肝 15 g。',
  },
  monounsaturated_fat: {
    sourceEn: 'No authority sets an amount for it. 25 g, or 11% of 2000 kcal, is this app’s own guideline.',
    variesEn:
      'It is the same for everybody. Olive oil, avocado and nuts do the most good in place of butter and lard, not on top of them; on a low-fat diet less is fine.',
    sourceZh: '官方没有单不饱和脂肪的推荐量。25 g 约为 2000 kcal 的 11%，是本应用的参考值。',
    variesZh:
      '所有人相同。用橄榄油、牛油果和坚果代替黄油和猪油最有益，而不是额外多吃；低脂饮食时少一些也可以。',
  },
  polyunsaturated_fat: {
    sourceEn: '15 g, or 7% of 2000 kcal: WHO and FAO advise 6–11% of the energy.',
    variesEn:
      'With heart disease it is 17 g. On a low-fat diet less is fine, as long as you still eat some vegetable oil, nuts or oily fish.',
    sourceZh: '15 g，约为 2000 kcal 的 7%：WHO/FAO 建议占总能量的 6–11%。',
    variesZh: '心脏病 17 g。低脂饮食时可以少一些，但仍应有植物油、坚果或多脂鱼类。',
  },
  trans_fat: {
    sourceEn: '2 g, just under 1% of 2000 kcal, which is the limit of WHO.',
    variesEn: 'With heart disease or high cholesterol it is 1 g. Nobody needs any: the less, the better.',
    sourceZh: '2 g，略低于 2000 kcal 的 1%，即 WHO 的上限。',
    variesZh: '心脏病和血脂异常 1 g。人体不需要反式脂肪，越少越好。',
  },
  sugars: {
    sourceEn:
      'There is no official limit for all sugars together. 50 g is the WHO limit for free sugars at 2000 kcal, which leaves out those in milk and whole fruit.',
    variesEn:
      'With diabetes, prediabetes, insulin resistance, metabolic syndrome, PCOS or fatty liver it is 25 g. When your blood sugar is too low, take sugar at once, whatever the figure here says.',
    sourceZh:
      '官方没有总糖的上限。50 g 取自 WHO 对游离糖的限量（按 2000 kcal 计），其中并不计入牛奶和完整水果里的糖。',
    variesZh:
      '糖尿病及前期、胰岛素抵抗、代谢综合征、多囊卵巢和脂肪肝 25 g。出现低血糖时请立即补糖，不必顾及这里的数字。',
  },
  added_sugars: {
    sourceEn:
      '25 g: the stricter advice of WHO, 5% of 2000 kcal, and the limit of the American Heart Association for women.',
    variesEn:
      'With diabetes, prediabetes, insulin resistance, metabolic syndrome, PCOS, high cholesterol or gout it is 15 g, with fatty liver 10 g. Low blood sugar comes first: then take sugar at once.',
    sourceZh: '25 g：WHO 更严格的建议（2000 kcal 的 5%），也是美国心脏协会（AHA）对女性的上限。',
    variesZh:
      '糖尿病及前期、胰岛素抵抗、代谢综合征、多囊卵巢、血脂异常和痛风 15 g，脂肪肝 10 g。出现低血糖时请立即补糖。',
  },
  sugar_alcohols: {
    sourceEn:
      'There is no official daily limit. 30 g is this app’s own guideline: much more at once often causes diarrhea.',
    variesEn:
      'With IBS it is 10 g. How much people tolerate differs a lot, and sorbitol upsets the stomach sooner than erythritol.',
    sourceZh: '官方没有每日限量。30 g 是本应用的参考值：一次吃得更多常会腹泻。',
    variesZh: '肠易激综合征 10 g。每个人的耐受量差别很大，山梨糖醇比赤藓糖醇更容易引起不适。',
  },
} satisfies MetricTexts;

/*
 * Holds the explanations for the minerals and chloride, again as source and varies texts in two
 * languages that the index merges into the dialogs. Unlike the targets, which are typed by hand,
 * many upper limits are inserted from the shared table by upperLimit. That happens once, when the
 * module is loaded, so the finished entries are ordinary strings. A change in the table thus
 * reaches both languages by itself, while a changed target must be edited in each text. Limits of
 * other authorities, such as 255 μg of selenium for EFSA, are literals and do not follow the
 * table.
 */
import { upperLimit } from '@/constants/upper-limits';

import type { MetricTexts } from './types';

/**
 * Where men and women differ, "everybody else" gets the mean: iron (8 + 18) / 2 = 13, magnesium
 * (400 + 310) / 2 = 355, zinc (11 + 8) / 2 = 9.5, potassium (3400 + 2600) / 2 = 3000. Change one
 * of them and the mean needs a look, too. The copper limit is kept in μg and divided by 1000 for
 * the mg figure. Insert a limit in both languages or in neither, since the test compares their
 * numbers. For sodium, 2300 mg times about 2.5 is 5750 mg of salt, hence "nearly 6 g".
 */
export const minerals = {
  calcium: {
    sourceEn: '1000 mg: the US RDA for adults up to 50. The Chinese DRI 2023 has 800 mg.',
    variesEn:
      'With high blood pressure, kidney stones or osteoporosis it is 1200 mg, from 9 to 18 years 1300 mg is needed; in pregnancy it is 800 mg, from the second trimester 1000 mg, with high blood pressure 1200 mg, and 200 mg more for each further baby. With weak kidneys it is not a goal: ask your doctor before you take supplements, and take them 4 hours apart from thyroid medicine.',
    sourceZh: '1000 mg：美国 50 岁以下成人 RDA。中国 DRI 2023 为 800 mg。',
    variesZh:
      '高血压、肾结石和骨质疏松 1200 mg，9 至 18 岁需要 1300 mg；孕早期 800 mg，孕中期起 1000 mg，伴高血压 1200 mg，多胎每多一个加 200 mg。肾功能减弱时不是要达到的数字，服用钙片前请先问医生；钙片与甲状腺药物要间隔 4 小时。',
  },
  iron: {
    sourceEn: 'The US RDA: 8 mg for men and 18 mg for women up to 50; 13 mg for everybody else.',
    variesEn: `With anemia it is 25 mg; in pregnancy 20, 24 and 29 mg by trimester, with anemia at least 30 mg, and 5 mg more for each further baby; while breastfeeding 24 mg, after six months 20 mg; after menopause 8 mg is enough. The upper limit is ${upperLimit('iron')} mg: take supplements only after a blood test or on your doctor’s advice, and 4 hours apart from thyroid medicine.`,
    sourceZh: '美国 RDA：男性 8 mg，50 岁以下女性 18 mg；其他人 13 mg。',
    variesZh: `贫血 25 mg；孕早、中、晚期 20、24、29 mg，伴贫血至少 30 mg，多胎每多一个加 5 mg；哺乳期 24 mg，六个月后 20 mg；绝经后 8 mg 就够。上限 ${upperLimit('iron')} mg：验血后或遵医嘱才服用铁剂，并与甲状腺药物间隔 4 小时。`,
  },
  magnesium: {
    sourceEn:
      'The US RDA for adults up to 30: 400 mg for men and 310 mg for women, 355 mg for everybody else.',
    variesEn: `With high blood pressure it is 420 mg, on keto 350 mg; in pregnancy 320 mg, then 360 mg; while breastfeeding 360 mg, after six months 340 mg. The upper limit from supplements is ${upperLimit('magnesium')} mg; with weak kidneys the target is not a goal, and magnesium can build up in the blood, so take supplements only if your doctor agrees.`,
    sourceZh: '美国 30 岁以下成人 RDA：男性 400 mg，女性 310 mg，其他人 355 mg。',
    variesZh: `高血压 420 mg，生酮 350 mg；孕早期 320 mg，之后 360 mg；哺乳期 360 mg，六个月后 340 mg。补充剂上限 ${upperLimit('magnesium')} mg；肾功能减弱时目标不是要达到的数字，镁会在血中积聚，须经医生同意才可服用补充剂。`,
  },
  zinc: {
    sourceEn:
      'The US RDA: 11 mg for men and 8 mg for women, 9.5 mg for everybody else. 10 mg until your profile is complete.',
    variesEn: `In pregnancy it is 11 mg, while breastfeeding 12 mg, after six months 11 mg; vegetarians may need up to half as much again, since grains and beans make it harder to absorb. The upper limit is ${upperLimit('zinc')} mg: too much from supplements leads to copper deficiency.`,
    sourceZh: '美国 RDA：男性 11 mg，女性 8 mg，其他人 9.5 mg。资料未填全时为 10 mg。',
    variesZh: `孕期 11 mg，哺乳期 12 mg，六个月后 11 mg；素食者的需要量最多可能高出一半，因为谷物和豆类会影响吸收。上限 ${upperLimit('zinc')} mg：补充剂过量会导致缺铜。`,
  },
  potassium: {
    sourceEn:
      'The US adequate intake: 3400 mg for men and 2600 mg for women, 3000 mg for everybody else. 3500 mg until your profile is complete, as WHO advises.',
    variesEn:
      'With high blood pressure or heart disease it is 4700 mg, on keto 3500 mg; in pregnancy 2600 mg, then 2800 mg; while breastfeeding 2800 mg, after six months 2700 mg. With kidney disease or on dialysis your doctor sets the amount, and 3000 or 2000 mg, as shown here for weak kidneys, are not a goal; if you take an ACE inhibitor, a sartan or spironolactone, ask before you eat much more potassium or use a salt substitute.',
    sourceZh:
      '美国适宜摄入量：男性 3400 mg，女性 2600 mg，其他人 3000 mg。资料未填全时为 3500 mg（WHO 的建议）。',
    variesZh:
      '高血压和心脏病 4700 mg，生酮 3500 mg；孕早期 2600 mg，之后 2800 mg；哺乳期 2800 mg，六个月后 2700 mg。患肾病或透析时由医生决定，这里按肾功能减弱给出的 3000 或 2000 mg 不是要达到的目标；服用普利类、沙坦类降压药或螺内酯的人，大量增加钾或使用低钠盐前请先问医生。',
  },
  selenium: {
    sourceEn: '55 μg: the US RDA for adults. The Chinese DRI 2023 has 60 μg.',
    variesEn: `With hypothyroidism it is 70 μg, in pregnancy 60 μg, while breastfeeding 70 μg, after six months 65 μg. The upper limit is ${upperLimit('selenium')} μg in the US and 255 μg for EFSA: food alone rarely reaches it, but a handful of Brazil nuts a day can.`,
    sourceZh: '55 μg：美国成人 RDA。中国 DRI 2023 为 60 μg。',
    variesZh: `甲状腺功能减退 70 μg，孕期 60 μg，哺乳期 70 μg，六个月后 65 μg。上限美国为 ${upperLimit('selenium')} μg，EFSA 为 255 μg：单靠食物很少达到，但每天一把巴西坚果就可能超过。`,
  },
  sodium: {
    sourceEn: '2300 mg, or nearly 6 g of salt: the US limit for adults. WHO advises less than 2000 mg.',
    variesEn:
      'With high blood pressure, heart disease, kidney disease or kidney stones it is 1500 mg, on keto otherwise 2500 mg; in pregnancy the app sets no such limits, so ask your doctor for yours. If you take lithium, ask your doctor before you change how much salt you eat.',
    sourceZh: '2300 mg，接近 6 g 盐：美国成人上限。WHO 建议低于 2000 mg。',
    variesZh:
      '高血压、心脏病、肾病和肾结石 1500 mg，其他人生酮时 2500 mg；怀孕后这里不再限制，请由医生来定。服用锂盐的人，改变吃盐量前请先问医生。',
  },
  phosphorus: {
    sourceEn: '700 mg: the US RDA for adults. The Chinese DRI 2023 has 720 mg.',
    variesEn:
      'With kidney disease or on dialysis your doctor sets the amount: the figure here (700 mg, with weaker kidneys 600 or 500 mg) is then a limit, not a goal, and is left out in pregnancy. From 9 to 18 years the need is 1250 mg; phosphates added to sausage, processed cheese and cola are taken up the most.',
    sourceZh: '700 mg：美国成人 RDA。中国 DRI 2023 为 720 mg。',
    variesZh:
      '患肾病或透析时由医生决定：这里的数字（700 mg，肾功能更弱时 600 或 500 mg）是上限，不是要达到的目标，怀孕后也不再给出。9 至 18 岁需要 1250 mg；香肠、再制奶酪和可乐中添加的磷酸盐最容易被吸收。',
  },
  copper: {
    sourceEn: '900 μg: the US RDA for adults.',
    variesEn: `The RDA is 1000 μg in pregnancy and 1300 μg for breastfeeding; the target here stays the same. The upper limit is ${upperLimit('copper') / 1000} mg (${upperLimit('copper')} μg); with Wilson disease your doctor sets how much you may eat.`,
    sourceZh: '900 μg：美国成人 RDA。',
    variesZh: `RDA 孕期为 1000 μg，哺乳期 1300 μg，这里的目标不变。上限 ${upperLimit('copper') / 1000} mg（${upperLimit('copper')} μg）；肝豆状核变性（威尔逊病）患者的摄入量由医生决定。`,
  },
  iodine: {
    sourceEn: '150 μg: the US RDA and the advice of WHO. The Chinese DRI 2023 has 120 μg.',
    variesEn: `In pregnancy it is 230 μg, while breastfeeding 240 μg; with a thyroid condition ask your doctor before you take more. The upper limit is ${upperLimit('iodine')} μg in the US and 600 μg in China and for EFSA: food alone rarely reaches it, but kelp can.`,
    sourceZh: '150 μg：美国 RDA 和 WHO 的建议。中国 DRI 2023 为 120 μg。',
    variesZh: `孕期 230 μg，哺乳期 240 μg；有甲状腺疾病的人，增加摄入前请先问医生。上限美国为 ${upperLimit('iodine')} μg，中国和 EFSA 为 600 μg：单靠食物很少达到，但海带可能超过。`,
  },
  manganese: {
    sourceEn: '2.3 mg: the US adequate intake for men. For women it is 1.8 mg.',
    variesEn: `The US tables have 2 mg in pregnancy and 2.6 mg for breastfeeding, and an upper limit of ${upperLimit('manganese')} mg; the target here stays the same. With liver disease, don’t take manganese supplements: manganese can build up in the brain.`,
    sourceZh: '2.3 mg：美国对男性的适宜摄入量，女性为 1.8 mg。',
    variesZh: `美国的数值孕期为 2 mg，哺乳期 2.6 mg，上限 ${upperLimit('manganese')} mg，这里的目标不变。肝病患者不要服用锰补充剂：锰可能在脑中积聚。`,
  },
  chromium: {
    sourceEn:
      '35 μg: the US adequate intake for men up to 50, 25 μg for women. EFSA sets no value, since it is not proven that the body needs it.',
    variesEn:
      'If you take medicine for diabetes, ask your doctor before you take chromium supplements: together they may lower your blood sugar too far. The US tables have 30 μg in pregnancy and 45 μg for breastfeeding; the target here stays the same.',
    sourceZh:
      '35 μg：美国对 50 岁以下男性的适宜摄入量，女性为 25 μg。EFSA 未设数值，因为尚无证据表明人体必需。',
    variesZh:
      '服用降糖药的人，加服铬补充剂前请先问医生：两者同用可能使血糖过低。美国的数值孕期为 30 μg，哺乳期 45 μg，这里的目标不变。',
  },
  molybdenum: {
    sourceEn: '45 μg: the US RDA for adults.',
    variesEn: `In pregnancy and for breastfeeding the RDA is 50 μg; the target here stays the same. The upper limit is ${upperLimit('molybdenum')} μg; beans, grains and nuts provide enough, so deficiency is rare.`,
    sourceZh: '45 μg：美国成人 RDA。',
    variesZh: `孕期和哺乳期的 RDA 为 50 μg，这里的目标不变。上限 ${upperLimit('molybdenum')} μg；豆类、谷物和坚果就能提供足够的量，很少有人缺乏。`,
  },
  chloride: {
    sourceEn: '2300 mg: the US adequate intake for adults up to 50. Nearly all of it comes with salt.',
    variesEn:
      'This is no reason to eat more salt: if you keep sodium low for your blood pressure, heart or kidneys, less chloride is fine. The US tables have 2000 mg from 51 and 1800 mg from 71; the target here stays the same.',
    sourceZh: '2300 mg：美国 50 岁以下成人适宜摄入量，几乎全部来自食盐。',
    variesZh:
      '不必为它多吃盐：因血压、心脏或肾脏而限钠的人，氯少一些也没有问题。美国的数值 51 岁起为 2000 mg，71 岁起 1800 mg，这里的目标不变。',
  },
} satisfies MetricTexts;

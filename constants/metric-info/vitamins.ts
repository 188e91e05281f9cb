/*
 * Explains the default targets for vitamins in English and Chinese: where each number comes from,
 * and for whom it differs. The entries are plain data keyed by nutrient, and `satisfies
 * MetricTexts` checks the keys and the four texts of each entry. Upper limits are not typed into
 * the sentences but fetched with `upperLimit` while the module loads, so both languages show the
 * same number, which then stays fixed until the app is loaded again. All other amounts are written
 * out by hand and have to be kept in step with the nutrition rules and the default targets.
 */
import { upperLimit } from '@/constants/upper-limits';

import type { MetricTexts } from './types';

/**
 * Many amounts are results of the nutrition rules, so a change there has to be repeated here in
 * both languages. Vitamin C from the second trimester is the base of 100 plus 15, hence 115 mg;
 * vitamin B6 while breastfeeding is 1.4 plus 0.4, hence 1.8 mg. Values for "everybody else" lie
 * halfway between the sexes: 90 and 75 give 82.5, shown as 83. `vitamin_d2` asks for the limit of
 * `vitamin_d3` on purpose, because both forms share one limit. Its equivalent in IU is fixed text
 * and does not follow `upperLimit`; 1 μg is 40 IU.
 */
export const vitamins = {
  vitamin_b1: {
    sourceEn: 'The US RDA: 1.2 mg for men and 1.1 mg for women. The Chinese DRI 2023 has 1.4 and 1.2 mg.',
    variesEn:
      'In pregnancy it is 1.2 mg, from the second trimester 1.6 mg; while breastfeeding 1.6 mg, after six months 1.5 mg. People who drink a lot of alcohol or take water pills for a long time may not get enough: ask your doctor.',
    sourceZh: '美国 RDA：男性 1.2 mg，女性 1.1 mg。中国 DRI 2023 为 1.4 和 1.2 mg。',
    variesZh:
      '孕早期 1.2 mg，孕中期起 1.6 mg；哺乳期 1.6 mg，六个月后 1.5 mg。长期大量饮酒或服用利尿剂的人可能缺乏，请问医生。',
  },
  vitamin_b2: {
    sourceEn: 'The US RDA: 1.3 mg for men and 1.1 mg for women; 1.2 mg for everybody else.',
    variesEn:
      'In pregnancy it is 1.2 mg, from the second trimester 1.6 mg; while breastfeeding 1.6 mg, after six months 1.5 mg. If you eat no dairy, eggs or meat, look for fortified food.',
    sourceZh: '美国 RDA：男性 1.3 mg，女性 1.1 mg；其他人 1.2 mg。',
    variesZh:
      '孕早期 1.2 mg，孕中期起 1.6 mg；哺乳期 1.6 mg，六个月后 1.5 mg。不吃奶、蛋和肉的人可选择强化食品。',
  },
  vitamin_b6: {
    sourceEn:
      '1.3 mg, the US RDA for adults; the Chinese DRI 2023 has 1.4 mg. 1.5 mg until your profile is complete.',
    variesEn: `In pregnancy it is 1.9 mg (2.5 mg with severe vomiting), while breastfeeding 1.8 mg, after six months 1.7 mg; over 50 the RDA is 1.7 mg for men and 1.5 mg for women, and with kidney disease follow your doctor’s advice. The upper limit is ${upperLimit('vitamin_b6')} mg in the US and 12 mg for EFSA: too much from supplements harms the nerves.`,
    sourceZh: '1.3 mg，即美国成人 RDA；中国 DRI 2023 为 1.4 mg。资料未填全时为 1.5 mg。',
    variesZh: `孕期 1.9 mg（剧烈孕吐 2.5 mg），哺乳期 1.8 mg，六个月后 1.7 mg；50 岁以上 RDA 为男性 1.7 mg、女性 1.5 mg，肾病患者请遵医嘱。上限美国为 ${upperLimit('vitamin_b6')} mg，EFSA 为 12 mg：补充剂过量会损伤神经。`,
  },
  vitamin_c: {
    sourceEn:
      'The US RDA: 90 mg for men and 75 mg for women, 83 mg for everybody else. The Chinese DRI 2023 has 100 mg.',
    variesEn: `With anemia it is 120 mg; in pregnancy 100 mg, from the second trimester 115 mg, with anemia 150 mg; while breastfeeding 150 mg, after six months 130 mg; smokers need 35 mg more. The upper limit is ${upperLimit('vitamin_c')} mg; with kidney stones, kidney disease or too much iron in your body, don’t take high doses.`,
    sourceZh: '美国 RDA：男性 90 mg，女性 75 mg，其他人 83 mg。中国 DRI 2023 为 100 mg。',
    variesZh: `贫血 120 mg；孕早期 100 mg，孕中期起 115 mg，伴贫血 150 mg；哺乳期 150 mg，六个月后 130 mg；吸烟者多需 35 mg。上限 ${upperLimit('vitamin_c')} mg；有肾结石、肾病或体内铁过多的人不要服用高剂量。`,
  },
  vitamin_d2: {
    sourceEn:
      '15 μg (600 IU): the US RDA for vitamin D as a whole. D2 and D3 count together, so you don’t need to reach it twice.',
    variesEn: `With osteoporosis it is 20 μg, which is also the RDA over 70. The upper limit for D2 and D3 together is ${upperLimit('vitamin_d3')} μg (4000 IU) in the US and 50 μg in China: food alone rarely reaches it, but supplements can.`,
    sourceZh: '15 μg（600 IU）：美国对维生素D 总量的 RDA。D2 与 D3 合并计算，不必各自达到。',
    variesZh: `骨质疏松 20 μg，70 岁以上的 RDA 也是 20 μg。D2 与 D3 合计的上限美国为 ${upperLimit('vitamin_d3')} μg（4000 IU），中国为 50 μg：单靠食物很少达到，补充剂则可能超过。`,
  },
  vitamin_d3: {
    sourceEn:
      '15 μg (600 IU): the US RDA for vitamin D as a whole, D2 included. The skin makes D3 in the sun, and oily fish and eggs contain it.',
    variesEn: `With osteoporosis, in pregnancy and while breastfeeding it is 20 μg. The upper limit is ${upperLimit('vitamin_d3')} μg (4000 IU) in the US and 50 μg in China: take high doses only after a blood test and with your doctor’s approval, especially with kidney disease or kidney stones.`,
    sourceZh:
      '15 μg（600 IU）：美国对维生素D 总量（含 D2）的 RDA。皮肤晒太阳会生成 D3，多脂鱼类和鸡蛋也含有。',
    variesZh: `骨质疏松、孕期和哺乳期 20 μg。上限美国为 ${upperLimit('vitamin_d3')} μg（4000 IU），中国为 50 μg：高剂量须先验血并遵医嘱，有肾病或肾结石的人尤其如此。`,
  },
  vitamin_k2: {
    sourceEn:
      'There is no official reference value for K2. 120 μg for men, 90 μg for women and 105 μg for everybody else are modeled on the US adequate intake for vitamin K as a whole.',
    variesEn:
      'If you take warfarin, keep your vitamin K steady from day to day, and ask your doctor before you take any K2. With osteoporosis it is 180 μg, in pregnancy and while breastfeeding 80 μg.',
    sourceZh:
      'K2 没有官方参考值。男性 120 μg、女性 90 μg、其他人 105 μg，参照美国对维生素K 总量的适宜摄入量。',
    variesZh:
      '服用华法林的人应保持每天维生素K 摄入稳定，服用 K2 前请先问医生。骨质疏松 180 μg，孕期和哺乳期 80 μg。',
  },
  folic_acid: {
    sourceEn: '400 μg: the US RDA and the Chinese DRI 2023.',
    variesEn: `With anemia and in pregnancy it is 600 μg, while breastfeeding 550 μg, after six months 500 μg; WHO advises a supplement of 400 μg a day from before pregnancy until week 12. The upper limit from supplements is ${upperLimit('folic_acid')} μg, since more can hide a vitamin B12 deficiency; with medicine for epilepsy, or after a child with a neural tube defect, your doctor sets the dose.`,
    sourceZh: '400 μg：美国 RDA 和中国 DRI 2023。',
    variesZh: `贫血和孕期 600 μg，哺乳期 550 μg，六个月后 500 μg；WHO 建议从备孕到孕 12 周每天补充 400 μg 叶酸。补充剂上限 ${upperLimit('folic_acid')} μg，过量会掩盖维生素B12 缺乏；服用抗癫痫药或曾生育神经管缺陷患儿的人，剂量由医生决定。`,
  },
  vitamin_b12: {
    sourceEn: '2.4 μg: the US RDA and the Chinese DRI 2023.',
    variesEn:
      'In pregnancy it is 2.6 μg, while breastfeeding 2.8 μg; vegans need a supplement or fortified food. Metformin and acid blockers make it harder to absorb: have your level checked if you take them for a long time.',
    sourceZh: '2.4 μg：美国 RDA 和中国 DRI 2023。',
    variesZh:
      '孕期 2.6 μg，哺乳期 2.8 μg；纯素食者需要补充剂或强化食品。二甲双胍和抑酸药会影响吸收，长期服用者请检查血中水平。',
  },
  vitamin_a: {
    sourceEn: 'The US RDA: 900 μg for men and 700 μg for women, 800 μg for everybody else.',
    variesEn: `In pregnancy it is 770 μg, while breastfeeding 1300 μg; the upper limit is ${upperLimit('vitamin_a')} μg as retinol, which food alone rarely reaches, but liver does. Too much retinol harms an unborn child: while trying to conceive and during pregnancy, don’t eat liver or take retinol; carotene from vegetables is safe.`,
    sourceZh: '美国 RDA：男性 900 μg，女性 700 μg，其他人 800 μg。',
    variesZh: `孕期 770 μg，哺乳期 1300 μg；上限为视黄醇 ${upperLimit('vitamin_a')} μg，单靠食物很少达到，但肝脏可以。视黄醇过量会伤害胎儿：备孕和孕期不吃动物肝脏，也不服用视黄醇；蔬菜中的胡萝卜素是安全的。`,
  },
  vitamin_e: {
    sourceEn: '15 mg: the US RDA for adults. The Chinese DRI 2023 has 14 mg.',
    variesEn: `For breastfeeding the RDA is 19 mg; the target here stays the same. The upper limit from supplements is ${upperLimit('vitamin_e')} mg; if you take blood thinners, take them only if your doctor agrees.`,
    sourceZh: '15 mg：美国成人 RDA。中国 DRI 2023 为 14 mg。',
    variesZh: `哺乳期的 RDA 为 19 mg，这里的目标不变。补充剂上限为 ${upperLimit('vitamin_e')} mg，服用抗凝药的人须先经医生同意。`,
  },
  vitamin_k1: {
    sourceEn: '90 μg: the US adequate intake of vitamin K for women. For men it is 120 μg.',
    variesEn:
      'If you take warfarin, keep your intake steady: eat about the same amount of leafy greens every day, and ask your doctor before you change that. The target is the same for everybody here.',
    sourceZh: '90 μg：美国对女性维生素K 的适宜摄入量，男性为 120 μg。',
    variesZh:
      '服用华法林的人应保持摄入稳定：每天吃差不多量的绿叶菜，改变前请先问医生。这里的目标所有人相同。',
  },
  vitamin_b3: {
    sourceEn: '16 mg: the US RDA for men. For women it is 14 mg.',
    variesEn: `The RDA is 18 mg in pregnancy and 17 mg for breastfeeding; the target here stays the same. The upper limit of ${upperLimit('vitamin_b3')} mg counts only supplements and fortified food: high doses can harm the liver, so take them only if your doctor agrees.`,
    sourceZh: '16 mg：美国对男性的 RDA，女性为 14 mg。',
    variesZh: `RDA 孕期为 18 mg，哺乳期 17 mg，这里的目标不变。上限 ${upperLimit('vitamin_b3')} mg 只计补充剂和强化食品：高剂量可能伤肝，须经医生同意。`,
  },
  vitamin_b5: {
    sourceEn: '5 mg: the adequate intake of the US, EFSA and the Chinese DRI 2023.',
    variesEn:
      'Nearly all food contains some, so deficiency is rare. The US tables have 6 mg in pregnancy and 7 mg for breastfeeding; the target here stays the same.',
    sourceZh: '5 mg：美国、EFSA 和中国 DRI 2023 的适宜摄入量。',
    variesZh: '几乎所有食物都含有，很少有人缺乏。美国的数值孕期为 6 mg，哺乳期 7 mg，这里的目标不变。',
  },
  vitamin_b7: {
    sourceEn: '30 μg: the US adequate intake for adults. EFSA and the Chinese DRI 2023 have 40 μg.',
    variesEn:
      'High doses for hair and nails distort blood tests, even those for the thyroid and for a heart attack: tell your doctor before a test. For breastfeeding the US tables have 35 μg; the target here stays the same.',
    sourceZh: '30 μg：美国成人适宜摄入量。EFSA 和中国 DRI 2023 为 40 μg。',
    variesZh:
      '用于头发和指甲的高剂量产品会干扰验血结果，连甲状腺和心肌梗死的检查也会受影响：验血前请告诉医生。美国哺乳期的数值为 35 μg，这里的目标不变。',
  },
} satisfies MetricTexts;

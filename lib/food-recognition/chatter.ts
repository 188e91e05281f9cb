import { isWarning } from '@/lib/nutrition-parser';
import type { FoodData } from '@/lib/nutrition/food-record';

/**
 * Matches lines that introduce the data, such as "Here's the nutritional analysis of your meal", a heading, or a line
 * that ends with a colon.
 */
const LEADS =
  /\bhere\b|^\W*below\b|\bfollowing\b|\bnutrition(?:al)? (?:analysis|breakdown|facts|info|data|values?|profile|summary|estimates?)|^\W*(?:sure|certainly|of course|ok|okay)\W*$|以下|如下|下面|营养(?:成分|分析|数据|信息)|^(?:好的|当然)[^\p{L}]*$|[:：]\W*$/iu;
/** Matches lines such as "These values are estimates." */
const ESTIMATES =
  /\b(?:an? (?:rough )?estimate|estimate[sd]|estimations?|approximat\w+|rough|for reference)\b|估[算计]|预估|近似|粗略|大致|供参考/i;
/** Together with `VARY`, matches lines such as "Actual values may vary." */
const FIGURES = /\b(?:values?|figures?|numbers?|nutrition|calories|amounts?)\b|数[值据字]|热量|营养|含量/i;
const VARY = /\b(?:vary|differ)\b|差异|不同|出入|误差|偏差/i;

const wordsOf = (text: string): string[] =>
  (text.toLowerCase().match(/[a-z]+|\d+|\p{Script=Han}/gu) ?? []).map((word) => word.replace(/s$/, ''));

/** The only words that a removed line may contain. A line with any other word may be advice, so it stays. */
const ENGLISH = new Set(
  wordsOf(`
    a an the this these that it of for in on per from to and or as by s is are be have will may might can
    i ve my me you your let go see find found what break down sure certainly course ok okay note disclaimer
    please keep mind here below following above all only just one whole detailed complete full quick brief
    based image photo picture description described provided shown uploaded requested visual ai analyze
    analyzed analysed calculated
    analysis breakdown information info fact data content profile summary overview detail table result
    output json format
    estimate estimated estimation approximate approximately approximation rough roughly reference typical
    average standard assessment
    vary differ slightly actual exact specific used depending depend ingredient preparation recipe brand
    cooking method
    nutrition nutritional nutrient macronutrient macro calorie energy value figure number amount total
    meal food dish item plate bowl snack drink breakfast lunch dinner portion serving size`),
);
const CHINESE = new RegExp(
  [
    '以下|如下|下面|以上|上述|所示|我来?|您?提供|[您你]好?|对|已|识别|进行|根据|基于|图片|照片|图像|描述|好的|当然|请?注意?|说明|(?:温馨)?提示|备注',
    '这些?|本次?|该|[早午晚]餐|[餐食饮饭][食品物料材]?|菜[品肴]?|[份分]量|一?[份碗盘杯顿道]|用量|品牌|配方|烹[饪调]|做法|方[式法]',
    '营养(?:素|价值)?|成分表?|分析|报告|数据|信息|结果|详[情细]|格式|含量|热量|数[值字]|估[算计](?:值|得出)?|预估|近似值?|粗略|大致|大概|大?约|仅?供?参考',
    '差异|而异|不同|出入|误差|偏差|可能|会|存在|一定|实际|具体|常[见规]|仅|只|均|都|是|为|的|和|及|因|而|有|所|略|了',
  ].join('|'),
  'g',
);

/** Lines with more characters than this always stay, because they say more. */
const LONGEST = 200;

/**
 * Removes the lines from an AI's Markdown that only introduce its data or only say that the figures are estimates. All
 * other lines stay unchanged.
 */
export function withoutChatter(markdown: string, food?: Pick<FoodData, 'name' | 'portion'>): string {
  const ofFood = new Set(food && wordsOf(`${food.name} ${food.portion}`));
  const isChatter = (line: string): boolean =>
    line.length <= LONGEST &&
    !isWarning(line) &&
    (LEADS.test(line) || ESTIMATES.test(line) || (FIGURES.test(line) && VARY.test(line))) &&
    wordsOf(line.replace(/\bplease note\b/gi, '').replace(CHINESE, ' ')).every(
      (word) => ENGLISH.has(word) || ofFood.has(word),
    );
  return markdown
    .split('\n')
    .filter((line) => !isChatter(line))
    .join('\n');
}

/*
 * Turns the text list of somebody's supplements into a JSON review with a verdict for each product
 * that could be parsed, at most one suggested addition, a status and a summary. Doses are totalled
 * over all products and checked against the person's traits and age. A risk decides a verdict
 * before the check-in history does, and a warning about avoided food overrides both. Doses, risks,
 * warnings and verdicts share the index of the parsed list, so the suggestion is appended only
 * after the last lookup by index.
 */
import { getDosesRequired } from '@/lib/supplements/model';

import { avoidedFoodWarning } from '../person/suitable-advice';
import { linesFor, pick, sentences, type Locale, type Bilingual } from '../locale';
import { ageIn, readPerson, type Trait } from '../person/traits';
import { dayDoseOf, risksOf, type Risk } from './supplement-risks';

interface Item {
  action: 'keep' | 'adjust' | 'add' | 'remove';
  name: string;
  dosage: string;
  frequency: string;
  timeOfDay: string;
  subtype: string;
  reason: string;
}

/**
 * `activeDays` is null when the block has no history line, which is judged differently from 0
 * days.
 */
interface Listed {
  name: string;
  dosage: string;
  frequency: string;
  timeOfDay: string;
  nutrients: string;
  activeDays: number | null;
}

/**
 * With 3 active days of 7 a product is adjusted, with 4 it is kept.
 */
const ENOUGH_DAYS = 4;

/**
 * Reads one supplement from the prompt: a line such as "Vitamin D3 · dose=1 softgel · daily · morning+noon ·
 * with meal", then lines with the dose and the last week's check-ins.
 */
function readBlock(block: string): Listed | null {
  const [head, ...rest] = block.split('\n');
  // A block of another shape, such as a bare "None", gives null and is dropped by the caller. If
  // the last group matches, the time becomes with_meal; otherwise "morning+noon" is cut down to
  // its first part, morning.
  const parts = /^(.+) · dose=(.*?) · (\w+) · ([^·]*?)( · with meal)?$/.exec(head.trim());
  if (!parts) return null;
  const days = /history \((\d+)\/7 days/.exec(rest.join('\n'));
  return {
    name: parts[1],
    dosage: parts[2],
    frequency: parts[3],
    timeOfDay: parts[5] ? 'with_meal' : parts[4].split('+')[0].trim() || 'morning',
    nutrients: /per-dose: \[(.*)\]/.exec(block)?.[1] ?? '',
    activeDays: days ? Number(days[1]) : null,
  };
}

interface Suggestion {
  /** Finds supplements that already contain what is suggested. */
  has: RegExp;
  name: Bilingual;
  dosage: Bilingual;
  timeOfDay: string;
  subtype: Bilingual;
  reason: Bilingual;
}

/**
 * The order is the priority, because only the first entry that the list does not already cover is
 * suggested.
 */
const SUGGESTIONS: readonly Suggestion[] = [
  {
    has: /vitamin\s*d|维生素\s*d|维d|\bD[23] [\d.]/i,
    name: ['维生素D3', 'Vitamin D3'],
    dosage: ['25 μg（1000 IU）', '25 μg (1000 IU)'],
    timeOfDay: 'with_meal',
    subtype: ['胆钙化醇', 'Cholecalciferol'],
    reason: [
      '食物里很少，日晒不足时容易缺；随餐吃吸收更好，有条件先查一次血液水平。',
      'Food has little of it, and many people get too little sun. Take it with a meal, and have your level checked if you can.',
    ],
  },
  {
    has: /magnesium|镁|\bMg [\d.]/i,
    name: ['甘氨酸镁', 'Magnesium glycinate'],
    dosage: ['200 mg', '200 mg'],
    timeOfDay: 'before_bed',
    subtype: ['甘氨酸盐', 'Glycinate'],
    reason: [
      '日常饮食常常达不到目标；这种形式对肠胃温和，睡前吃比较合适。',
      'Everyday food often falls short of the target. This form is gentle on the stomach and suits the evening.',
    ],
  },
];

/** People with these traits should ask their doctor before they take a new supplement, so none is suggested. */
const ASK_FIRST: readonly Trait[] = ['kidneys', 'pregnant', 'breastfeeding', 'minor', 'bloodThinner'];

function judge(listed: Listed, risk: Risk | undefined, locale: Locale): Item {
  const { name, dosage, frequency, timeOfDay, activeDays } = listed;
  if (risk) return { ...risk, name, dosage, frequency, timeOfDay, subtype: '' };
  // Null is excluded, so a product without any history is kept rather than adjusted.
  const rare = activeDays !== null && activeDays < ENOUGH_DAYS;
  // Only the first row that holds is used. The null row must stay ahead of the last one, which
  // would otherwise speak of "null" days.
  const [reason] = linesFor(
    [
      [
        activeDays === null,
        '最近7天还没有打卡记录；照计划服用并打卡，下次就能评得更准。',
        'No check-ins in the last 7 days yet. Take it as planned and check it in, so the next review can tell you more.',
      ],
      [
        rare,
        `最近7天只吃了${activeDays}天，效果会打折扣；固定在每天的同一餐，更容易记住。`,
        `Taken on only ${activeDays} of the last 7 days. Take it with the same meal every day, so it’s easier to remember.`,
      ],
      [
        true,
        `最近7天吃了${activeDays}天，很规律，继续保持。`,
        `Taken on ${activeDays} of the last 7 days, a steady habit. Keep it up.`,
      ],
    ],
    locale,
  );
  return {
    action: rare ? 'adjust' : 'keep',
    name,
    dosage,
    frequency,
    timeOfDay: rare ? 'with_meal' : timeOfDay,
    subtype: '',
    reason,
  };
}

export function reviewSupplements(suppList: string, healthText: string, locale: Locale): string {
  const listed = suppList
    .split(/\n\s*\n/)
    .map(readBlock)
    .filter((item) => item !== null);
  // Nutrients are searched along with names, so a multivitamin that lists "D3 25μg" also rules out
  // suggesting vitamin D.
  const present = listed.map(({ name, nutrients }) => `${name} ${nutrients}`).join('\n');
  const person = readPerson(healthText);
  const asksFirst = ASK_FIRST.some((trait) => person.has(trait));
  const missing = asksFirst ? undefined : SUGGESTIONS.find(({ has }) => !has.test(present));

  const days = listed.map(({ nutrients, frequency }) => dayDoseOf(nutrients, getDosesRequired(frequency)));
  const risks = risksOf(days, person, ageIn(healthText) ?? undefined, locale);
  const items = listed.map((item, i) => judge(item, risks[i], locale));
  const namesOf = (chosen: Item[]) => chosen.map(({ name }) => name).join(locale === 'zh' ? '、' : ', ');
  // Warns of supplements such as fish oil for somebody who must not have fish.
  const warnings = listed.map(({ name }) => avoidedFoodWarning(name, healthText));
  // The warning replaces the reason of a risk as well, and "remove" keeps the product out of
  // `irregular` below.
  for (const [i, warning] of warnings.entries())
    if (warning) items[i] = { ...items[i], action: 'remove', reason: pick(warning, locale) };
  const risky = namesOf(items.filter((_, i) => risks[i] || warnings[i]));
  // Without a risk, "adjust" can only come from missed days.
  const irregular = namesOf(items.filter(({ action }, i) => action === 'adjust' && !risks[i]));
  if (missing)
    items.push({
      action: 'add',
      name: pick(missing.name, locale),
      dosage: pick(missing.dosage, locale),
      frequency: 'daily',
      timeOfDay: missing.timeOfDay,
      subtype: pick(missing.subtype, locale),
      reason: pick(missing.reason, locale),
    });

  // One status is shown, so the rows run from the most urgent to the fallback. An empty list is
  // tested with `asksFirst` first, since the plain row after it invites the user to start
  // something.
  const [status] = linesFor(
    [
      [Boolean(risky), '有一处要先问医生', 'Ask your doctor about this plan first'],
      [!listed.length && asksFirst, '没有补充剂，也不必急着加', 'No supplements, and no hurry to add any'],
      [
        !listed.length,
        '还没有补充剂，从最需要的一种开始',
        'No supplements yet: start with the one that matters most',
      ],
      [Boolean(irregular), '方案可以，服用还不够规律', 'A good plan, but doses are often missed'],
      [Boolean(missing), '方案不错，还有一处可以补上', 'A good plan, with one gap to fill'],
      [true, '方案合理，继续保持', 'A good plan, keep it up'],
    ],
    locale,
  );
  // Unlike the status, this keeps each row that holds. An adult with one irregular product and a
  // gap reads about the routine, the addition and the doctor. The texts are built even for rows
  // that do not hold, hence `missing?.`.
  const summary = linesFor(
    [
      [Boolean(risky), `${risky}需要先和医生确认。`, `Talk to your doctor about ${risky}.`],
      [
        Boolean(irregular) && !risky,
        `先把${irregular}吃规律，再考虑别的。`,
        `Get into a routine with ${irregular} before anything else.`,
      ],
      [
        !irregular && !risky && listed.length > 0,
        '目前的补充剂搭配合适。',
        'Your supplements go well together.',
      ],
      [
        Boolean(missing),
        `可以考虑加上${missing?.name[0]}，两周后再回来看看。`,
        `Consider adding ${missing?.name[1]} and look again in two weeks.`,
      ],
      [
        asksFirst,
        '以你的情况，任何新的补充剂都请先问过医生。',
        'In your situation, ask your doctor before you add any supplement.',
      ],
      [
        !asksFirst,
        '正在服药或怀孕时，先和医生确认。',
        'If you take medicine or are pregnant, check with your doctor first.',
      ],
    ],
    locale,
  );
  return JSON.stringify({ recommendations: items, status, summary: sentences(summary, locale) });
}

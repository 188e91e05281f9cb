/*
 * Turns a text list of supplements into a review in JSON. The list is split into blocks, each
 * parsed into a record, and each record gets a verdict from its number of check-in days. The names
 * and nutrients of the whole list then decide whether one further supplement is suggested, unless
 * the health text mentions kidney trouble. Status and summary come from the same verdicts and the
 * same suggestion, so they agree with the items.
 */
import { linesFor, pick, sentences, type Locale, type Two } from './locale';

interface Item {
  action: 'keep' | 'adjust' | 'add' | 'remove';
  name: string;
  dosage: string;
  frequency: string;
  timeOfDay: string;
  subtype: string;
  reason: string;
}

interface Listed {
  name: string;
  dosage: string;
  frequency: string;
  timeOfDay: string;
  nutrients: string;
  /**
   * Null means that the block gave no count, which is judged differently from 0 days.
   */
  activeDays: number | null;
}

/**
 * Three days of seven lead to 'adjust', four to 'keep'.
 */
const ENOUGH_DAYS = 4;

/**
 * Reads one supplement from the prompt: a line such as "Vitamin D3 · dose=1 softgel · daily · morning+noon ·
 * with meal", then lines with the dose and the last week's check-ins.
 */
function readBlock(block: string): Listed | null {
  const [head, ...rest] = block.split('\n');
  // The first line must fit this shape completely, or the block is dropped. The example above
  // gives the name "Vitamin D3", the dose "1 softgel" and, because of its last part, the time
  // with_meal. Without that part the time would be morning, the first of the two.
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
  /** Finds supplements that contain it already. */
  has: RegExp;
  name: Two;
  dosage: Two;
  timeOfDay: string;
  subtype: Two;
  reason: Two;
}

/**
 * The order is the priority: the search stops at the first entry that the list lacks, so magnesium
 * comes up only when vitamin D is covered.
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
      'Food supplies little of it and many people get too little sun. Take it with a meal, and have your level checked if you can.',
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

/** With a kidney disease the body cannot excrete magnesium, so it is not suggested then. */
const KIDNEY = /kidney (?:disease|failure)|kidney_disease|\bckd\b|egfr|肾病|肾脏病|肾功能/i;

function judge({ name, dosage, frequency, timeOfDay, activeDays }: Listed, locale: Locale): Item {
  const rare = activeDays !== null && activeDays < ENOUGH_DAYS;
  // Only the first line is used, and the last row applies in any case, so the two special cases
  // must stand before it.
  const [reason] = linesFor(
    [
      [
        activeDays === null,
        '最近7天还没有打卡记录；照计划服用并打卡，下次就能评得更准。',
        'No check-ins in the last 7 days yet. Take it as planned and tick it off, so the next review can judge it.',
      ],
      [
        rare,
        `最近7天只吃了${activeDays}天，效果会打折扣；固定在每天的同一餐，更容易记住。`,
        `Taken on only ${activeDays} of 7 days. Tie it to the same meal every day, which makes it easier to remember.`,
      ],
      [
        true,
        `最近7天吃了${activeDays}天，很规律，继续保持。`,
        `Taken on ${activeDays} of 7 days, a steady habit. Carry on.`,
      ],
    ],
    locale,
  );
  // An irregular supplement is moved to a meal, in line with the advice in its reason. Dose and
  // frequency stay as listed.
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
  // Nutrients count too: a multivitamin with vitamin D in its per-dose list stops that suggestion.
  const present = listed.map(({ name, nutrients }) => `${name} ${nutrients}`).join('\n');
  const kidneys = KIDNEY.test(healthText);
  const missing = kidneys ? undefined : SUGGESTIONS.find(({ has }) => !has.test(present));

  const items = listed.map((item) => judge(item, locale));
  const irregular = items.filter(({ action }) => action === 'adjust').map(({ name }) => name);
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

  const rare = irregular.length > 0;
  // Irregular use outranks a gap. With both, the status speaks of the habit, though the added item
  // is still in the list.
  const [status] = linesFor(
    [
      [
        !listed.length,
        '还没有补充剂，从最需要的一种开始',
        'No supplements yet: start with the one that matters most',
      ],
      [rare, '方案可以，服用还不够规律', 'A sound plan, taken too rarely'],
      [Boolean(missing), '方案不错，还有一处可以补上', 'Your plan is sound, one gap left'],
      [true, '方案合理，继续保持', 'Your plan is sound, carry on'],
    ],
    locale,
  );
  // Several of these rows can apply at once. The texts are built even for rows that are off, hence
  // the optional access to `missing`.
  const summary = linesFor(
    [
      [
        rare,
        `先把${irregular.join('、')}吃规律，再考虑别的。`,
        `Get into a routine with ${irregular.join(', ')} before anything else.`,
      ],
      [!rare && listed.length > 0, '目前的补充剂搭配合适。', 'What you take fits together.'],
      [
        Boolean(missing),
        `可以考虑加上${missing?.name[0]}，两周后再回来看看。`,
        `Consider adding ${missing?.name[1]} and look again in two weeks.`,
      ],
      [
        kidneys,
        '你有肾脏方面的情况，任何新的补充剂都请先问过医生。',
        'With your kidney history, ask your doctor before you add any supplement.',
      ],
      [
        !kidneys,
        '正在服药或怀孕时，先和医生确认。',
        'If you take medicine or are pregnant, check with your doctor first.',
      ],
    ],
    locale,
  );
  return JSON.stringify({ recommendations: items, status, summary: sentences(summary, locale) });
}

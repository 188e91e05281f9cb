/*
 * Turns the user's profile, weekly averages and the day's rows into a flat list of short labelled
 * texts, in Chinese or English. `buildVitalTags` settles the language and the units, then lets one
 * helper per source build its part. The helpers write conditions straight into their lists, so an
 * entry can be falsy instead of a text, and the filter at the very end removes those. The order of
 * the literals is the order of the result, with the date and time first. The caller passes in the
 * time and the data, and nothing is kept between calls.
 */
import type { AppLocale } from '@/constants/i18n/locale';
import { getMetric, type NutrientKey } from '@/constants/nutrition-metrics';
import { getLocalDateString, getLocalTimeString } from '@/lib/dates/local-date';
import { waterText } from '@/lib/meals/amounts';
import { calculateAge, calculateBMI, calculateBMR } from '@/lib/nutrition/energy';
import { mayEatLess } from '@/lib/nutrition/eating-less';
import type { DailyOutputRow } from '@/lib/records/activity';
import type { AIMemory } from '@/lib/records/memories';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import { convertGlucose, type GlucoseUnit, type WaterUnit } from '@/lib/settings/units';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { formatValue } from '@/lib/track/vital-value';
import { groupedNumber, signed } from '@/lib/utils/number-text';
import { round } from '@/lib/utils/round';

/**
 * Means per day, protein and fiber in grams. A 0 counts as unknown, so its tag is left out.
 */
export interface WeeklyAverages {
  calories: number;
  protein: number;
  fiber: number;
}

/**
 * Only the time and the language are required. A part that is null or missing has no tags, while
 * missing units fall back to ml and mg/dL.
 */
export interface VitalInputs {
  /**
   * One instant serves the date, the clock, the age and the check on eating less, so the tags
   * cannot disagree around midnight.
   */
  now: Date;
  language: AppLocale;
  waterUnit?: WaterUnit;
  glucoseUnit?: GlucoseUnit;
  profile?: ProfileRow | null;
  /** kcal a day */
  goalDeficit?: number | null;
  /**
   * Only the number of active memories is shown, so their texts are not needed.
   */
  memories?: readonly Pick<AIMemory, 'is_active'>[];
  weeklyAverages?: WeeklyAverages | null;
  /** The day's intake; `output` has what the phone has measured */
  today?: DailyInputRow | null;
  output?: DailyOutputRow | null;
}

/**
 * Indexed by `Date.getDay()`, so each list has to start with Sunday. A new locale fails to compile
 * until it has a list here, whereas `say` would quietly give it the Chinese texts.
 */
const WEEKDAYS: Record<AppLocale, readonly string[]> = {
  zh: ['周日', '周一', '周二', '周三', '周四', '周五', '周六'],
  en: ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'],
};

/** The nutrients that `intakeTags` already shows. */
type InIntake = 'calories' | 'protein' | 'carbs' | 'fat' | 'fiber' | 'water' | 'gi';

/** All other nutrients in display order. A single name serves both languages; a pair is Chinese and English. */
const MICRONUTRIENTS: Readonly<
  Record<
    Exclude<NutrientKey, InIntake>,
    readonly [name: string | readonly [string, string], decimals: number]
  >
> = {
  vitamin_c: ['VitC', 1],
  vitamin_a: ['VitA', 0],
  vitamin_e: ['VitE', 1],
  vitamin_b1: ['B1', 2],
  vitamin_b2: ['B2', 2],
  vitamin_b3: ['B3', 1],
  vitamin_b5: ['B5', 1],
  vitamin_b6: ['B6', 2],
  vitamin_b7: ['B7', 0],
  vitamin_b12: ['B12', 1],
  vitamin_d2: ['D2', 1],
  vitamin_d3: ['D3', 1],
  vitamin_k1: ['K1', 1],
  vitamin_k2: ['K2', 1],
  folic_acid: [['叶酸', 'Folate'], 0],
  calcium: [['钙', 'Ca'], 0],
  iron: [['铁', 'Fe'], 1],
  magnesium: [['镁', 'Mg'], 0],
  zinc: [['锌', 'Zn'], 1],
  potassium: [['钾', 'K'], 0],
  sodium: [['钠', 'Na'], 0],
  phosphorus: [['磷', 'P'], 0],
  chloride: [['氯', 'Cl'], 0],
  copper: [['铜', 'Cu'], 0],
  iodine: [['碘', 'I'], 0],
  manganese: [['锰', 'Mn'], 1],
  chromium: [['铬', 'Cr'], 0],
  molybdenum: [['钼', 'Mo'], 0],
  selenium: [['硒', 'Se'], 1],
  saturated_fat: [['饱和脂肪', 'Sat fat'], 1],
  monounsaturated_fat: [['单不饱和', 'Mono fat'], 1],
  polyunsaturated_fat: [['多不饱和', 'Poly fat'], 1],
  trans_fat: [['反式脂肪', 'Trans'], 1],
  dha: ['DHA', 0],
  sugars: [['糖', 'Sugar'], 1],
  added_sugars: [['添加糖', 'Added'], 1],
  sugar_alcohols: [['糖醇', 'SugarAlc'], 1],
  cholesterol: [['胆固醇', 'Chol'], 0],
  purine: [['嘌呤', 'Purine'], 0],
  coq10: ['CoQ10', 1],
  caffeine: [['咖啡因', 'Caffeine'], 0],
  alcohol: [['酒精', 'Alcohol'], 1],
};

/**
 * Rounds first and then pads, so 12 with one decimal gives "12.0" and null gives "0.0".
 */
const fixed = (value: number | null, decimals: number) => round(value ?? 0, decimals).toFixed(decimals);
/** The text of a tag. Falsy values stand for unknown data and are left out. */
type Tag = string | false | null | undefined | 0 | '';

function bodyTags(profile: ProfileRow, now: Date, say: (zh: string, en: string) => string): Tag[] {
  const { gender, birthday, height, weight, body_fat_percentage: fat, reproductive_mode: mode } = profile;
  const age = birthday ? calculateAge(birthday, now) : 0;
  const bmi = height && weight ? calculateBMI(weight, height) : 0;
  // BMR needs all four values and a gender of male or female, so any other gender has no BMR tag.
  // TypeScript carries this check into the call below only while these values are constants.
  const knowsBmr = (gender === 'male' || gender === 'female') && height && weight && birthday;
  const bmr = knowsBmr ? calculateBMR(gender, weight, height, age, fat) : 0;
  return [
    gender &&
      (gender === 'female' ? say('女', 'F') : gender === 'male' ? say('男', 'M') : say('其他', 'Other')),
    age > 0 && `${age}${say('岁', 'y')}`,
    height && `${height}cm`,
    weight && `${weight}kg`,
    bmi > 0 && `BMI ${bmi.toFixed(1)}`,
    bmr > 0 && `BMR ${round(bmr)}kcal`,
    mode === 'pregnant' && say('孕期', 'Pregnant'),
    mode === 'breastfeeding' && say('哺乳期', 'Lactating'),
  ];
}

/**
 * Missing amounts count as 0 and are still shown, so a row without any data reads "Intake 0/0
 * kcal", "Protein 0.0g" and so on. Only the GI is left out.
 */
function intakeTags(row: DailyInputRow, unit: WaterUnit, say: (zh: string, en: string) => string): Tag[] {
  const gi = row.intake_avg_gi_current ?? 0;
  return [
    `${say('摄入', 'Intake')} ${row.intake_calories_current ?? 0}/${row.intake_calories_target ?? 0} kcal`,
    `${say('蛋白', 'Protein')} ${fixed(row.intake_protein_current, 1)}g`,
    `${say('碳水', 'Carbs')} ${fixed(row.intake_carbs_current, 1)}g`,
    `${say('脂肪', 'Fat')} ${fixed(row.intake_fat_current, 1)}g`,
    `${say('纤维', 'Fiber')} ${fixed(row.intake_fiber_current, 1)}g`,
    `${say('水', 'Water')} ${waterText(row.intake_water_current, unit, '')}`,
    gi > 0 && `GI ${gi}`,
  ];
}

/** Formats a glucose value as the Track screen does. */
function glucoseText(mgdl: number, unit: GlucoseUnit): string {
  // `as const` keeps the literal type of the key, which would otherwise widen to string.
  const value = { key: 'blood_glucose_latest', current: convertGlucose(mgdl, unit), unit } as const;
  return `${formatValue(value)} ${unit}`;
}

function outputTags(
  row: DailyOutputRow,
  glucoseUnit: GlucoseUnit,
  say: (zh: string, en: string) => string,
): Tag[] {
  const { exercise_calories_burned: burned, tdee_total: tdee, steps_count: steps } = row;
  const minutes = row.exercise_duration_minutes ?? 0;
  // A blood pressure needs both numbers; with one missing there is no tag.
  const { blood_pressure_systolic: systolic, blood_pressure_diastolic: diastolic } = row;
  const sleep = row.sleep_total_minutes ?? 0;
  // The minutes beyond full hours: 450 becomes "7h30m", 480 becomes "8h" and 45 becomes "0h45m".
  const rest = sleep % 60;
  // The deficit alone is compared with null, because a balance of exactly 0 is a real result. For
  // the other values 0 means that nothing was measured.
  return [
    burned && burned > 0 && `${say('消耗', 'Burned')} ${round(burned)} kcal`,
    tdee && `TDEE ${round(tdee)} kcal`,
    row.calorie_deficit !== null && `${say('缺口', 'Deficit')} ${signed(row.calorie_deficit)} kcal`,
    steps && steps > 0 && `${say('步数', 'Steps')} ${groupedNumber(steps)}`,
    minutes > 0 && `${say('运动', 'Exercise')} ${round(minutes)}min`,
    row.heart_rate_latest && `${say('心率', 'HR')} ${row.heart_rate_latest}`,
    row.resting_heart_rate && `${say('静息心率', 'RHR')} ${row.resting_heart_rate}`,
    row.blood_glucose_latest &&
      `${say('血糖', 'Glucose')} ${glucoseText(row.blood_glucose_latest, glucoseUnit)}`,
    systolic && diastolic && `${say('血压', 'BP')} ${systolic}/${diastolic}`,
    row.blood_oxygen_avg && `SpO2 ${row.blood_oxygen_avg}%`,
    sleep > 0 && `${say('睡眠', 'Sleep')} ${Math.floor(sleep / 60)}h${rest > 0 ? `${rest}m` : ''}`,
  ];
}

/**
 * The tags follow the key order of `MICRONUTRIENTS`. A new nutrient fails to compile until it is
 * listed there or in `InIntake`.
 */
function micronutrientTags(row: DailyInputRow, say: (zh: string, en: string) => string): Tag[] {
  return (Object.keys(MICRONUTRIENTS) as (keyof typeof MICRONUTRIENTS)[]).map((key) => {
    const [names, decimals] = MICRONUTRIENTS[key];
    // The metric supplies the row's column and the unit, so the table above holds only the name
    // and the decimals.
    const { currentField, unit } = getMetric(key);
    const amount = row[currentField] ?? 0;
    // A pair is spread into `say`, so its Chinese name must come first.
    const name = typeof names === 'string' ? names : say(...names);
    return amount > 0 && `${name} ${fixed(amount, decimals)}${unit}`;
  });
}

/** Short texts with what Ravo knows about the user right now */
export function buildVitalTags(inputs: VitalInputs): string[] {
  const { now, language, profile, goalDeficit, memories = [], today, output } = inputs;
  const { waterUnit = 'ml', glucoseUnit = 'mg/dL' } = inputs;
  const say = (zh: string, en: string) => (language === 'en' ? en : zh);
  const date = getLocalDateString(now).replaceAll('-', '/');
  const remembered = memories.filter((memory) => memory.is_active).length;
  // Without averages all three are 0, and the conditions below then drop their tags.
  const { calories = 0, protein = 0, fiber = 0 } = inputs.weeklyAverages ?? {};
  // A goal deficit appears only if `mayEatLess` permits it, even when one is set. The
  // micronutrients come last, although they share a row with the intake.
  const tags: Tag[] = [
    `${date} ${WEEKDAYS[language][now.getDay()]} ${getLocalTimeString(now)}`,
    ...(profile ? bodyTags(profile, now, say) : []),
    mayEatLess(profile, now) && goalDeficit && `${say('目标缺口', 'Goal')} ${goalDeficit}kcal/d`,
    remembered > 0 && say(`AI记忆 ${remembered}条`, `AI Memory ${remembered}`),
    calories > 0 && `${say('7日均热量', '7d avg cal')} ${round(calories)}`,
    protein > 0 && `${say('7日均蛋白', '7d avg P')} ${round(protein)}g`,
    fiber > 0 && `${say('7日均纤维', '7d avg fiber')} ${round(fiber)}g`,
    ...(today ? intakeTags(today, waterUnit, say) : []),
    ...(output ? outputTags(output, glucoseUnit, say) : []),
    ...(today ? micronutrientTags(today, say) : []),
  ];
  // The type predicate holds because `Tag` allows no truthy value but a string.
  return tags.filter((tag): tag is string => Boolean(tag));
}

/*
 * Answers photos of packages with entries from two fixed tables, one of foods and one of
 * supplements. `choiceOf` turns the photo's bytes into an index, so the same photo gives the same
 * label as long as the table keeps its length and order. A food comes back as a sentence followed
 * by fenced JSON, a supplement as bare JSON. The locale selects the texts and leaves the numbers
 * unchanged.
 */
import type { Amounts } from '../foods/micronutrients';
import { pick, type Bilingual, type Locale } from '../locale';
import { choiceOf } from './meal';

interface FoodLabel {
  name: Bilingual;
  serving: Bilingual;
  /**
   * Weight of the one serving that `amounts` describes.
   */
  grams: number;
  /**
   * These are for one serving, not for 100 g as in a food's own amounts, and they are never
   * scaled. Carbohydrates leave out fibre: the cereal has 4 × 4.1 + 4 × 24.8 + 9 × 3.2 + 2 × 3.6 =
   * 151.6 kcal, listed as 152.
   */
  amounts: Amounts & { calories: number };
}

/** Packaged foods, with the amounts for one serving as printed on the label. */
const FOOD_LABELS: readonly FoodLabel[] = [
  {
    name: ['燕麦脆谷物', 'Oat crunch cereal'],
    serving: ['1份', '1 serving'],
    grams: 40,
    amounts: {
      calories: 152,
      protein: 4.1,
      carbs: 24.8,
      fat: 3.2,
      fiber: 3.6,
      water: 1,
      gi: 58,
      sodium: 95,
      saturated_fat: 0.6,
      sugars: 7.2,
      added_sugars: 6.1,
      calcium: 20,
      iron: 1.8,
      potassium: 140,
    },
  },
  {
    name: ['希腊酸奶（原味）', 'Plain Greek yogurt'],
    serving: ['1杯', '1 cup'],
    grams: 170,
    amounts: {
      calories: 124,
      protein: 17,
      carbs: 6.1,
      fat: 3.4,
      fiber: 0,
      water: 141,
      gi: 12,
      sodium: 61,
      saturated_fat: 2.2,
      cholesterol: 17,
      sugars: 6.1,
      added_sugars: 0,
      calcium: 187,
      potassium: 240,
    },
  },
  {
    name: ['全麦苏打饼干', 'Whole-wheat crackers'],
    serving: ['6片', '6 crackers'],
    grams: 30,
    amounts: {
      calories: 131,
      protein: 2.8,
      carbs: 18.5,
      fat: 4.6,
      fiber: 3,
      water: 1,
      gi: 64,
      sodium: 190,
      saturated_fat: 0.7,
      sugars: 1.1,
      added_sugars: 0.9,
      iron: 1.1,
      potassium: 95,
    },
  },
  {
    name: ['蛋白棒（可可味）', 'Cocoa protein bar'],
    serving: ['1根', '1 bar'],
    grams: 55,
    amounts: {
      calories: 198,
      protein: 20,
      carbs: 13.5,
      fat: 6.5,
      fiber: 6,
      water: 6,
      gi: 30,
      sodium: 160,
      saturated_fat: 2.8,
      sugars: 2.4,
      added_sugars: 1.5,
      sugar_alcohols: 8,
      calcium: 90,
      iron: 1.6,
      potassium: 180,
    },
  },
  {
    name: ['无糖豆浆', 'Unsweetened soy milk'],
    serving: ['1盒', '1 carton'],
    grams: 250,
    amounts: {
      calories: 84,
      protein: 8.2,
      carbs: 2,
      fat: 4.4,
      fiber: 1.5,
      water: 230,
      gi: 30,
      sodium: 85,
      saturated_fat: 0.7,
      sugars: 1.2,
      added_sugars: 0,
      calcium: 300,
      potassium: 330,
    },
  },
  {
    name: ['番茄意面酱', 'Tomato pasta sauce'],
    serving: ['半杯', 'half a cup'],
    grams: 125,
    amounts: {
      calories: 72,
      protein: 2,
      carbs: 9.5,
      fat: 2.2,
      fiber: 2.5,
      water: 107,
      gi: 35,
      sodium: 440,
      saturated_fat: 0.3,
      sugars: 7,
      added_sugars: 2.5,
      calcium: 35,
      iron: 1.1,
      potassium: 400,
    },
  },
];

export function readFoodLabel(photo: Uint8Array, locale: Locale): string {
  // The index is a hash modulo the length of the table, so it is in range while the table has an
  // entry. Adding or removing a label changes which one a photo gets.
  const label = FOOD_LABELS[choiceOf(photo, FOOD_LABELS.length)];
  // Carbohydrates are taken out here to go into the reply as `net_carbs`, the key that
  // `replyNutrients` uses for meals too. Nutrients that the label lacks stay absent from the
  // reply, whereas a meal reports each of them, with 0 if unknown.
  const { carbs, ...rest } = label.amounts;
  const data = {
    food_name: pick(label.name, locale),
    portion:
      locale === 'zh' ? `${label.serving[0]}（${label.grams}g）` : `${label.serving[1]} (${label.grams} g)`,
    total_weight_g: label.grams,
    ...rest,
    net_carbs: carbs,
  };
  const prose =
    locale === 'zh'
      ? `以下是包装标签上每份${label.grams}克的数值。`
      : `Values for one serving of ${label.grams} g, as printed on the package.`;
  // Same form as `dataBlock`: a blank line, then a block fenced as json.
  return `${prose}\n\n\`\`\`json\n${JSON.stringify(data)}\n\`\`\``;
}

/**
 * `time_slots` should have as many entries as `frequency` says, one for daily and two for twice
 * daily. The type does not tie them together, so change both at once.
 */
interface Plan {
  frequency: 'daily' | 'twice_daily' | 'three_daily';
  take_with_meal: boolean;
  time_slots: string[];
}

interface SupplementLabel {
  name: Bilingual;
  serving: Bilingual;
  category: 'vitamin' | 'mineral' | 'magnesium' | 'protein' | 'omega' | 'sleep' | 'longevity' | 'other';
  /**
   * The plan on the label itself. It is reported even where `advised` differs from it.
   */
  product: Plan;
  /** A better plan than the label's own, if there is one. */
  advised?: Plan;
  /**
   * For one whole serving, not for one pill: the 200 of magnesium are in two capsules. Units are
   * those of the nutrient's key, so 1000 IU of vitamin D3, at 40 IU per microgram, are entered as
   * 25.
   */
  dose: Amounts;
}

/**
 * Builds a plan with a single slot, which keeps `frequency` and the number of slots in step.
 */
const once = (slot: string, take_with_meal: boolean): Plan => ({
  frequency: 'daily',
  take_with_meal,
  time_slots: [slot],
});

/**
 * The position in this list decides which photos lead to an entry, so reordering gives known
 * photos other supplements.
 */
const SUPPLEMENT_LABELS: readonly SupplementLabel[] = [
  {
    name: ['维生素D3 1000 IU', 'Vitamin D3 1000 IU'],
    serving: ['1粒软胶囊', '1 softgel'],
    category: 'vitamin',
    product: once('morning', false),
    // Vitamin D is fat-soluble, so it is absorbed best with the largest meal of the day.
    advised: once('noon', true),
    dose: { calories: 5, fat: 0.5, vitamin_d3: 25 },
  },
  {
    name: ['甘氨酸镁 200 mg', 'Magnesium Glycinate 200 mg'],
    serving: ['2粒胶囊', '2 capsules'],
    category: 'magnesium',
    product: once('morning', true),
    advised: once('before_bed', false),
    dose: { magnesium: 200 },
  },
  {
    name: ['深海鱼油', 'Omega-3 Fish Oil'],
    serving: ['1粒软胶囊', '1 softgel'],
    category: 'omega',
    product: { frequency: 'twice_daily', take_with_meal: true, time_slots: ['morning', 'evening'] },
    dose: {
      calories: 10,
      fat: 1,
      polyunsaturated_fat: 0.6,
      saturated_fat: 0.2,
      monounsaturated_fat: 0.2,
      dha: 250,
      cholesterol: 5,
    },
  },
  {
    name: ['复合维生素矿物质片', 'Daily Multivitamin'],
    serving: ['1片', '1 tablet'],
    category: 'vitamin',
    product: once('morning', true),
    dose: {
      vitamin_a: 450,
      vitamin_c: 90,
      vitamin_d3: 15,
      vitamin_e: 10,
      vitamin_k1: 30,
      vitamin_b1: 1.2,
      vitamin_b2: 1.3,
      vitamin_b3: 16,
      vitamin_b5: 5,
      vitamin_b6: 1.7,
      vitamin_b7: 30,
      vitamin_b12: 6,
      folic_acid: 400,
      calcium: 120,
      magnesium: 50,
      zinc: 8,
      selenium: 40,
      iodine: 150,
      copper: 500,
      manganese: 1.8,
      chromium: 25,
      molybdenum: 30,
    },
  },
  {
    name: ['乳清蛋白粉', 'Whey Protein'],
    serving: ['1勺（30g）', '1 scoop (30 g)'],
    category: 'protein',
    product: { frequency: 'twice_daily', take_with_meal: false, time_slots: ['morning', 'afternoon'] },
    advised: once('afternoon', false),
    dose: {
      calories: 118,
      protein: 24,
      carbs: 2.3,
      fat: 1.4,
      saturated_fat: 0.8,
      cholesterol: 45,
      sugars: 1.6,
      calcium: 130,
      sodium: 60,
      potassium: 160,
    },
  },
  {
    name: ['甘氨酸亚铁 18 mg', 'Gentle Iron 18 mg'],
    serving: ['1粒胶囊', '1 capsule'],
    category: 'mineral',
    product: once('morning', true),
    // Tea, coffee and milk at breakfast would hinder the absorption of iron.
    advised: once('forenoon', false),
    dose: { iron: 18, vitamin_c: 60 },
  },
];

export function readSupplementLabel(photo: Uint8Array, locale: Locale): string {
  const label = SUPPLEMENT_LABELS[choiceOf(photo, SUPPLEMENT_LABELS.length)];
  const serving = pick(label.serving, locale);
  // Both plans carry the same serving and differ only in timing. `advised` replaces the label's
  // plan as a whole, not field by field; without it, as for the fish oil, both plans are equal.
  // The dose goes out under its own keys, so the whey's carbohydrates stay `carbs` here and do not
  // become `net_carbs`.
  return JSON.stringify({
    name: pick(label.name, locale),
    pill_label_serving: serving,
    suggested_category: label.category,
    product_recommended: { serving_size: serving, ...label.product },
    ai_recommended: { serving_size: serving, ...(label.advised ?? label.product) },
    per_dose: label.dose,
    not_a_supplement: false,
  });
}

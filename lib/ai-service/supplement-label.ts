/*
 * Sends a photo of a supplement label to the chat function and turns the model's loosely shaped
 * reply into a typed result. The exported function makes the call, repeats it while the model is
 * busy, strips the model's thoughts and hands the remaining text to the parser. The parser finds
 * the JSON in that text, refuses replies without a usable product name, and replaces unusable
 * fields with defaults, so one bad field does not cost the user the whole scan. Failures of the
 * call and of the reading both come back as values with success set to false.
 */
import { NUTRITION_METRICS, type NutrientKey } from '@/constants/nutrition-metrics';
import { ALL_TIME_SLOTS, type SupplementTimeSlot } from '@/constants/supplement-slots';
import type { ChatReply } from '@/lib/ai-service/chat';
import {
  callFunction,
  getModelBusyMessage,
  isModelBusy,
  withModelBusyRetry,
} from '@/lib/ai-service/transport';
import { readAmount } from '@/lib/nutrition/printed-amount';
import { isRecord, parseJson, printable, type JsonRecord } from '@/lib/utils/json';
import { fencedText } from '@/lib/utils/json-finder';
import { withoutThoughts } from '@/lib/utils/thoughts';

/**
 * The union types below are derived from these lists, and oneOf checks replies against them at run
 * time, so a value added here is accepted in both places.
 */
const FREQUENCIES = ['daily', 'twice_daily', 'three_daily'] as const;
const CATEGORIES = [
  'vitamin',
  'mineral',
  'magnesium',
  'protein',
  'omega',
  'sleep',
  'longevity',
  'other',
] as const;

export interface SupplementDosePlan {
  servingSize: string;
  frequency: (typeof FREQUENCIES)[number];
  takeWithMeal: boolean;
  /** At least one */
  timeSlots: SupplementTimeSlot[];
}

export interface SupplementLabelScan {
  name: string;
  /** The serving to which the label's own figures refer */
  pillLabelServing?: string;
  suggestedCategory: (typeof CATEGORIES)[number];
  /** The directions on the label */
  productRecommended: SupplementDosePlan;
  aiRecommended: SupplementDosePlan;
  /** The nutrients of one dose */
  nutrition: Record<NutrientKey, number>;
  /** The AI's whole reply */
  raw: string;
}

/**
 * Narrow on success before reading data. In a failure, raw is present only when the model did
 * answer but its text could not be used.
 */
export type SupplementLabelResult =
  | { success: true; data: SupplementLabelScan }
  | {
      success: false;
      error: string;
      raw?: string;
      /** Set when the call itself has failed. `error` is then only for the log, such as "HTTP 500". */
      unanswered?: true;
    };

const TEXTS = {
  zh: {
    failed: '识别失败',
    unreadable: '未识别到 Supplement Facts 标签内容，请重新拍摄完整营养成分表。',
    noSupplement:
      '这似乎不是补充剂标签。请拍摄印有 Supplement Facts 的补充剂瓶身或包装。\n（食物、饮料请使用"食物识别"功能。）',
    oneDose: '1 粒',
  },
  en: {
    failed: 'Recognition failed',
    unreadable:
      "Couldn't recognize the Supplement Facts label. Please retake a clear photo of the full nutrition table.",
    noSupplement:
      "This doesn't look like a supplement label. Please photograph a bottle or package that shows a Supplement Facts panel.\n(For food or drinks, use the food-recognition feature instead.)",
    oneDose: '1 capsule',
  },
};

/**
 * Only the exact string 'zh' selects Chinese. Every other locale, such as 'fr', gets the English
 * texts.
 */
const textsFor = (locale: string) => TEXTS[locale === 'zh' ? 'zh' : 'en'];

/** Names that AI models write when the photo shows none */
const NO_NAME = /^(?:untitled|unknown|无名|未命名|未知|(?:n\/a|na)(?![\p{L}\p{N}]))/iu;

/**
 * The comparison is strict, so 'Daily' falls back to the default just as a missing value does.
 */
const oneOf = <T extends string>(names: readonly T[], value: unknown, otherwise: T): T =>
  names.find((name) => name === value) ?? otherwise;

/**
 * Never refuses a plan. If the value is no record, the result is one capsule in the reader's
 * language, daily, without a meal, in the morning.
 */
function toPlan(value: unknown, locale: string): SupplementDosePlan {
  const plan: JsonRecord = isRecord(value) ? value : {};
  const named: unknown[] = Array.isArray(plan.time_slots) ? plan.time_slots : [];
  // The Set removes repeats but keeps the order of first mention, and the filter then drops
  // whatever is not a known slot.
  const timeSlots = [...new Set(named)].filter((slot): slot is SupplementTimeSlot =>
    ALL_TIME_SLOTS.some((known) => known === slot),
  );
  return {
    servingSize: printable(plan.serving_size) || textsFor(locale).oneDose,
    frequency: oneOf(FREQUENCIES, plan.frequency, 'daily'),
    takeWithMeal: Boolean(plan.take_with_meal),
    timeSlots: timeSlots.length > 0 ? timeSlots : ['morning'],
  };
}

function parseSupplementLabel(raw: string, locale: string): SupplementLabelResult {
  const texts = textsFor(locale);
  // A fenced block wins. Otherwise the text from the first opening to the last closing brace is
  // taken, so 'Result: {"name":"D3"} Done' gives {"name":"D3"}. Without braces the slice is empty.
  const reply = parseJson(fencedText(raw, 'json') || raw.slice(raw.indexOf('{'), raw.lastIndexOf('}') + 1));
  if (!isRecord(reply)) return { success: false, error: texts.unreadable, raw };

  const name = typeof reply.name === 'string' ? reply.name.trim() : '';
  // The placeholder names are matched at the start, so 'Unknown brand' is refused as well. 'NA'
  // counts only when no letter or digit follows, which lets 'Natto' through.
  if (reply.not_a_supplement === true || !name || NO_NAME.test(name)) {
    return { success: false, error: texts.noSupplement, raw };
  }

  const perDose: JsonRecord = isRecord(reply.per_dose) ? reply.per_dose : {};
  const pillLabelServing = printable(reply.pill_label_serving);
  // Spreading null adds nothing, so pillLabelServing is absent rather than empty when the reply
  // has none. The nutrition keys come from NUTRITION_METRICS, not from the reply, so every listed
  // metric gets an entry and extra keys are ignored.
  return {
    success: true,
    data: {
      name,
      ...(pillLabelServing ? { pillLabelServing } : null),
      suggestedCategory: oneOf(CATEGORIES, reply.suggested_category, 'other'),
      productRecommended: toPlan(reply.product_recommended, locale),
      aiRecommended: toPlan(reply.ai_recommended, locale),
      nutrition: Object.fromEntries(
        NUTRITION_METRICS.map(({ key }) => [key, readAmount(key, perDose[key])]),
      ) as Record<NutrientKey, number>,
      raw,
    },
  };
}

/** Reads the Supplement Facts label on a photo. */
export async function recognizeSupplementLabel(
  imageBase64: string,
  mediaType = 'image/jpeg',
  userId?: string,
  locale = 'zh',
): Promise<SupplementLabelResult> {
  const body = { messages: [], image: imageBase64, mediaType, userId, locale, supplementScan: true };
  const result = await withModelBusyRetry(() =>
    callFunction<ChatReply>('chat', body, { label: 'recognizeSupplementLabel' }),
  );
  // This has to come before the general failure check, which would mark the result as unanswered
  // and its message as meant only for the log.
  if (isModelBusy(result)) return { success: false, error: getModelBusyMessage(locale) };
  const { failed } = textsFor(locale);
  if (!result.success) return { success: false, error: result.error || failed, unanswered: true };
  const reply = result.data;
  // The call itself went through here, so unanswered stays unset.
  if (!reply?.success || !reply.message) return { success: false, error: reply?.error || failed };
  return parseSupplementLabel(withoutThoughts(reply.message), locale);
}

import { getI18n } from '@/constants/i18n';
import { getMealLabel, type MealType } from '@/constants/meal-types';
import { waterFood } from '@/lib/nutrition/food-record';
import { endsAnswer, isDeleteIntent, isGoodbyeIntent } from '@/lib/ravo/intents';
import { deleted, saysMoreThanAnswer, saysMoreThanDelete } from '@/lib/ravo/more';
import { isAboutOffer, isConfirmation, isDenial, namedMeal, suitsMeal } from '@/lib/ravo/offer-answer';
import type { createOffers, Offer } from '@/lib/ravo/offers';
import { recordFood, recordWater } from '@/lib/ravo/records';
import type { OfferedFood } from '@/lib/ravo/stored-session';
import type { Talk } from '@/lib/ravo/talk';
import { turnTexts } from '@/lib/ravo/turn-texts';
import { saysMoreThanWater, waterDrunk } from '@/lib/ravo/water-drunk';

const FEEDBACK_MS = 2500;

/** Something that the app has done by itself, without the AI */
export interface Deed {
  /** What Ravo says about it */
  line: string;
  next: 'goOn' | 'hearAnswer' | 'hangUp';
  /** The name of the food that could not be stored */
  failed?: string;
  /** Whether the line is read to its end before the AI's answer */
  toItsEnd?: boolean;
}

/**
 * The actions that the app takes by itself, such as recording a food, skipping it or saying goodbye. `giveBack` offers
 * a food again that could not be stored.
 */
export function createDeeds(
  talk: Talk,
  offers: ReturnType<typeof createOffers>,
  giveBack: (offer: OfferedFood) => void,
) {
  const { show } = talk;
  let feedbackTimer: ReturnType<typeof setTimeout> | undefined;
  /** Lines that tell the AI which foods are being stored */
  const underWay = new Set<string>();

  const texts = () => turnTexts[talk.language()];

  async function store(name: string, work: Promise<boolean>): Promise<boolean> {
    const line = texts().recording(name);
    underWay.add(line);
    const stored = await work;
    underWay.delete(line);
    return stored;
  }

  const failure = (failed: string, next: Deed['next']): Deed => ({
    line: getI18n(talk.language()).quickRecordFailed,
    next,
    failed,
  });

  async function record(offer: Offer, meal = offers.mealOf(offer).type): Promise<Deed> {
    offers.take(meal);
    const { food, reply = Promise.resolve(undefined) } = offer;
    const { waterName, water, recorded } = texts();
    const work = food.isWaterOnly
      ? recordWater(talk.options, waterName, food.water)
      : recordFood(talk.options, { food, mealType: meal, reply });
    if (!(await store(food.name, work))) {
      giveBack(offer);
      return failure(food.name, 'hearAnswer');
    }
    offers.close(offer);
    show({ recordedFeedback: food.name });
    clearTimeout(feedbackTimer);
    feedbackTimer = setTimeout(() => show({ recordedFeedback: null }), FEEDBACK_MS);
    const line = food.isWaterOnly
      ? water(food.water)
      : recorded(food.name, food.calories, getMealLabel(meal, talk.language()));
    return { line, next: 'goOn' };
  }

  function skip(line: string): Deed {
    offers.decline();
    talk.history.push({ role: 'user', content: texts().refusal });
    return { line, next: 'goOn' };
  }

  /**
   * Handles a yes or the name of a meal. When the user says more than that, the AI answers, too, and would talk over
   * the question for the meal type. The likely type is then taken without asking.
   */
  function accept(
    offer: Offer,
    words: string,
    named: MealType | null,
    saysMore: boolean,
  ): Deed | Promise<Deed> {
    const { type, told } = offers.mealOf(offer, words);
    const isClear = offer.asksMeal || offer.food.isWaterOnly || told;
    if (named || isClear || saysMore) return record(offer, named ?? type);
    Object.assign(offer, { asksMeal: true, isAsked: true });
    return { line: texts().askMeal(getMealLabel(type, talk.language())), next: 'hearAnswer' };
  }

  async function logWater(ml: number): Promise<Deed> {
    const { waterName, water } = texts();
    const food = waterFood(waterName, `${ml}ml`, ml);
    offers.settle(food);
    if (await store(waterName, recordWater(talk.options, waterName, ml)))
      return { line: water(ml), next: 'goOn' };
    offers.unsettle(food);
    return failure(waterName, 'goOn');
  }

  return {
    record,
    skip: () => skip(texts().skippedByButton),
    underWay: (): string[] => [...underWay],

    /**
     * The app's own reaction to the user's words, and whether they say more than it covers. Null when only the AI can
     * answer. `owesMeal`: the user spoke of eating, but the AI has not described a food yet.
     */
    deedFor(words: string, owesMeal: boolean): { act: () => Deed | Promise<Deed>; saysMore: boolean } | null {
      const offer = offers.current();
      const wish = isDeleteIntent(words) ? deleted(words, offer?.food.name) : null;
      if (offer && (offer.isAsked || isAboutOffer(words) || wish === 'offer')) {
        const saysMore = saysMoreThanAnswer(words, offer.food.name);
        const named = namedMeal(words, offer.asksMeal);
        if (named || isConfirmation(words) || (offer.asksMeal && suitsMeal(words)))
          return { act: () => accept(offer, words, named, saysMore), saysMore };
        if (wish === 'offer' || isDenial(words)) return { act: () => skip(texts().skippedByVoice), saysMore };
      }
      const ml = waterDrunk(words);
      if (ml) return { act: () => logWater(ml), saysMore: saysMoreThanWater(words) };
      const { goodbye, cannotDelete } = texts();
      // 没有了 ("nothing more") may answer a question about further food.
      if (isGoodbyeIntent(words) && !(endsAnswer(words) && (owesMeal || offers.asks())))
        return { act: () => ({ line: goodbye, next: 'hangUp', toItsEnd: true }), saysMore: false };
      // An offered food is not stored yet, so a part of it needs no deletion: the AI describes the food without it.
      if (!wish || (offer && wish === 'part')) return null;
      return {
        act: () => ({ line: cannotDelete, next: 'goOn', toItsEnd: true }),
        saysMore: saysMoreThanDelete(words),
      };
    },
  };
}

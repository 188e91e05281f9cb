import { matchMealTypeFromText, type MealType } from '@/constants/meal-types';
import type { FoodData } from '@/lib/nutrition/food-record';
import { deniesFood, isDeleteIntent } from '@/lib/ravo/intents';
import { isPartNamedIn, isToldBetter, isToldOf, lists, newPartOf, without } from '@/lib/ravo/listed-food';
import { changeOf, isAboutOffer, repeats } from '@/lib/ravo/offer-answer';
import { isNamedIn, mealFor } from '@/lib/ravo/offered-food';
import type { OfferedFood, OpenQuestion, SettledFood } from '@/lib/ravo/stored-session';
import type { Talk } from '@/lib/ravo/talk';

export interface Offer extends OfferedFood {
  /** The id of the chat row with the reply that described the food, once that row is stored */
  reply?: Promise<number | undefined>;
}

const isSame = (one: FoodData, other: FoodData) =>
  (['name', 'portion', 'calories'] as const).every((key) => one[key] === other[key]);

/** Whether the words remove a food: "Remove the fries", "no fries" */
const takesOff = (words: string) =>
  isDeleteIntent(words) || /^\s*(?:(?:no|without) [a-z]|没有|不要)/i.test(words);

/** Says that a part was left over. 昨晚没吃完的饺子 (last night's leftovers) does not count: they were eaten since. */
const NOT_FINISHED = /(?:n['’]t|\bnot) finish\b|没[吃喝]完(?!的)/i;

/** Mentions one more of the same food without its name: "Another one and a coffee", 再来一个 */
const ONE_MORE_OF_IT =
  /\b(?:another|more)(?: ones?)?(?=\W*(?:$|and\b|with\b|plus\b))|[又再][来吃喝]了?[一两][个份杯碗块片](?=$|[,，。和加])/i;

/** An earlier food that the user may have eaten again */
interface Known {
  food: FoodData;
  /** The meal in the AI's latest answer */
  meal: FoodData;
  /** The food's meal type, if known */
  type?: MealType;
  /** Whether the food was already stored or declined */
  isSettled: boolean;
}

/** Whether the user had a known food once more: "another banana", "and a latte", "rice for dinner" */
function tellsAgain(words: string, { food, meal, type, isSettled }: Known): boolean {
  if (ONE_MORE_OF_IT.test(words)) return true;
  if (!isToldOf(words, food, meal)) return false;
  const change = changeOf(words);
  if (change === 'adds' || repeats(words)) return true;
  const named = matchMealTypeFromText(words);
  if (type && named && named !== 'beverage' && named !== 'supplement') return named !== type;
  // Mentioning a stored or declined food means another portion, unless the words correct it.
  return isSettled && change !== 'corrects';
}

/**
 * Keeps the foods that wait for the user's yes or no. The newest is on the card, and the others return to it
 * afterwards. `storeAgain` is called after each change, so that the offers survive a restart.
 */
export function createOffers(talk: Talk, storeAgain: () => void) {
  /** Unanswered offers, the newest last */
  let open: Offer[] = [];
  /** The offer that is being stored. Its card stays until then, so that a second yes does not accept another food. */
  let taken: Offer | null = null;
  let settled: SettledFood[] = [];

  /**
   * The food's meal type according to the lines before the offer and the user's `answer`. Later lines may be about
   * other food.
   */
  const mealOf = ({ food, linesBefore }: Offer, answer?: string) => {
    const lines = talk.history.slice(0, linesBefore);
    return mealFor(food, answer ? [...lines, { role: 'user', content: answer }] : lines);
  };

  const current = () => (taken ? undefined : open.at(-1));

  /** Whether the words remove a part of the current offer: "I didn't eat the fries" leaves the burger. */
  function leavesOutPart(words: string): boolean {
    const last = current();
    return last !== undefined && deniesFood(words) && isPartNamedIn(words, last.food);
  }

  /** Whether the user means one more of the offered food, and not the same one again. */
  function isOneMore(words: string, offer: Offer, meal: FoodData): boolean {
    const { type, told } = mealOf(offer);
    return tellsAgain(words, { food: offer.food, meal, type: told ? type : undefined, isSettled: false });
  }

  function changed() {
    const shown = taken ?? open.at(-1);
    talk.show(
      shown
        ? { pendingFoodData: shown.food, suggestedMealType: mealOf(shown).type }
        : { pendingFoodData: null },
    );
    storeAgain();
  }

  function askNoMore() {
    for (const offer of taken ? [...open, taken] : open) offer.askedAgain = true;
  }

  const unsettle = (food: FoodData): boolean => {
    const left = settled.filter((known) => !isSame(known, food));
    const isKnown = left.length < settled.length;
    settled = left;
    return isKnown;
  };

  return {
    current,
    mealOf,
    leavesOutPart,

    /** The offers to keep for a restart. The one that is being stored is left out, so that it is not offered again. */
    stored: (): { offers: OfferedFood[]; settled: SettledFood[] } => ({ offers: open, settled }),

    /** Replaces all offers. Without arguments none are left, as for a new conversation. */
    restore(offers: readonly OfferedFood[] = [], answered: readonly SettledFood[] = []): void {
      // `reply` is a promise, which JSON cannot keep.
      open = offers.map((offer) => ({ ...offer, reply: undefined }));
      taken = null;
      settled = [...answered];
      changed();
    },

    /** Adds an offer. It replaces those that its food includes or that the user's words correct. */
    add(offer: Offer, words: string, wasAsked: boolean): void {
      const last = current();
      const change = changeOf(words);
      const { food } = offer;
      const isCorrected = wasAsked && (change === 'corrects' || leavesOutPart(words));
      open = open.filter((known) => {
        if (known === last && isCorrected) return false;
        const isSameFood =
          known === last && !repeats(words) && isToldBetter(food, known.food, words, change === 'adds');
        return !(isSameFood || lists(food, known.food, words)) || isOneMore(words, known, food);
      });
      taken = null;
      open.push(offer);
      changed();
    },

    /** The part of the AI's `food` that was not offered, stored or declined before. Null when nothing is new. */
    newIn(food: FoodData | null, { words, isActedOn }: OpenQuestion): FoodData | null {
      const offered = open.map((offer) => offer.food);
      if (!food || isActedOn) return food && without([...offered, ...settled], food);
      const isNamed = isNamedIn(words, food);
      const last = current();
      if (last && isNamed && takesOff(words)) {
        // The AI may have described only the food that the user wants removed.
        const rest = without([food], last.food);
        if (rest !== last.food) return rest;
        if (isDeleteIntent(words)) return null;
      }
      // "I didn't finish the fries" is about the fries that are on offer with the burger, not about new ones.
      const isOnOffer = last && lists(last.food, food, words) && without([food], last.food);
      if (isOnOffer && NOT_FINISHED.test(words) && !repeats(words)) return null;
      // Once the pancakes are stored, only the juice of "Pancakes and orange juice" is new.
      const old = settled.filter(
        (known) =>
          lists(food, known, words) &&
          !tellsAgain(words, { food: known, meal: food, type: known.storedAs, isSettled: true }),
      );
      if (old.length > 0) {
        const left = newPartOf(food, old);
        const isOnOffer = (offer: Offer) => offer.food.name === left?.name && !isOneMore(words, offer, food);
        return open.some(isOnOffer) ? null : left;
      }
      if (repeats(words) || (isNamed && changeOf(words) === 'adds')) return food;
      if (open.some((offer) => isSame(offer.food, food) && isOneMore(words, offer, food))) return food;
      const isToldAgain = isNamed || isAboutOffer(words);
      const known = isToldAgain ? offered : [...offered, ...settled];
      return known.some((other) => isSame(other, food)) ? null : food;
    },

    /** Call this after a yes, before the food is stored. Returns the current offer. */
    take(meal: MealType): Offer | undefined {
      const offer = current();
      if (!offer) return undefined;
      open.pop();
      taken = offer;
      settled.push({ ...offer.food, storedAs: meal });
      storeAgain();
      return offer;
    },

    /** Call this once the food is stored. */
    close(offer: Offer): void {
      if (taken !== offer) return;
      taken = null;
      changed();
    },

    /** Offers a food again that could not be stored. Does nothing if the conversation has ended since. */
    giveBack(offer: Offer): void {
      if (!unsettle(offer.food)) return;
      // If another food is on the card by now, this one follows after it.
      open.splice(taken === offer ? open.length : -1, 0, offer);
      if (taken === offer) taken = null;
      changed();
    },

    decline(): void {
      const offer = open.pop();
      if (offer) settled.push(offer.food);
      changed();
    },

    /** Whether Ravo has asked about the newest food, or will ask about it again. */
    asks(): boolean {
      const next = open.at(-1);
      return next !== undefined && (next.isAsked || !next.askedAgain);
    },

    /** Marks a food as recorded without an offer, such as water that the user reported. */
    settle: (food: FoodData) => void settled.push(food),
    unsettle,

    /** Stops Ravo from asking about the current offers again. Their cards stay. */
    askNoMore,

    /**
     * Removes the offers of foods that are named in `text`, a message from the app itself. Ravo does not ask about the
     * other offers again, but their cards stay.
     */
    withdraw(text: string): void {
      open = open.filter(({ food }) => !isNamedIn(text, food));
      askNoMore();
      changed();
    },
  };
}

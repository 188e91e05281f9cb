import { matchMealTypeFromText, type MealType } from '@/constants/meal-types';
import type { FoodData } from '@/lib/nutrition/food-record';
import { deniesFood, isDeleteIntent } from '@/lib/ravo/intents';
import { isPartNamedIn, isToldBetter, isToldOf, lists, newPartOf, without } from '@/lib/ravo/listed-food';
import { changeOf, isAboutOffer, repeats } from '@/lib/ravo/offer-answer';
import { isNamedIn, mealFor } from '@/lib/ravo/offered-food';
import type { OfferedFood, OpenQuestion, SettledFood } from '@/lib/ravo/stored-session';
import type { Talk } from '@/lib/ravo/talk';

export interface Offer extends OfferedFood {
  /** The chat row of the reply that described the food, which is still being stored */
  reply?: Promise<number | undefined>;
}

const isSame = (one: FoodData, other: FoodData) =>
  (['name', 'portion', 'calories'] as const).every((key) => one[key] === other[key]);

/** "Remove the fries", "no fries" */
const takesOff = (words: string) =>
  isDeleteIntent(words) || /^\s*(?:(?:no|without) [a-z]|没有|不要)/i.test(words);

/** Not 昨晚没吃完的饺子, which was eaten since */
const NOT_FINISHED = /(?:n['’]t|\bnot) finish\b|没[吃喝]完(?!的)/i;

/** "Another one and a coffee", 再来一个 */
const ONE_MORE_OF_IT =
  /\b(?:another|more)(?: ones?)?(?=\W*(?:$|and\b|with\b|plus\b))|[又再][来吃喝]了?[一两][个份杯碗块片](?=$|[,，。和加])/i;

/** A food of before that somebody may have eaten again */
interface Known {
  food: FoodData;
  /** What the AI describes now */
  meal: FoodData;
  /** The meal of the day that the food belongs to, where it is known */
  type?: MealType;
  /** It was stored or declined. */
  isSettled: boolean;
}

/** Whether the words tell of a known food once more: "another banana", "and a latte", "rice for dinner" */
function tellsAgain(words: string, { food, meal, type, isSettled }: Known): boolean {
  if (ONE_MORE_OF_IT.test(words)) return true;
  if (!isToldOf(words, food, meal)) return false;
  const change = changeOf(words);
  if (change === 'adds' || repeats(words)) return true;
  const named = matchMealTypeFromText(words);
  if (type && named && named !== 'beverage' && named !== 'supplement') return named !== type;
  // What is settled is told again only to correct it.
  return isSettled && change !== 'corrects';
}

/**
 * The foods that wait for a yes or no. The newest is on the card; the others come back after it. `storeAgain` is called
 * after each change, so that a restart finds them as they are.
 */
export function createOffers(talk: Talk, storeAgain: () => void) {
  /** The newest comes last. */
  let open: Offer[] = [];
  /** Is being stored. Its card stays meanwhile, and a second yes counts for no other food. */
  let taken: Offer | null = null;
  let settled: SettledFood[] = [];

  /** What was said before the offer. Later lines do not tell of its meal, but for the answer. */
  const mealOf = ({ food, linesBefore }: Offer, answer?: string) => {
    const lines = talk.history.slice(0, linesBefore);
    return mealFor(food, answer ? [...lines, { role: 'user', content: answer }] : lines);
  };

  const current = () => (taken ? undefined : open.at(-1));

  /** "I didn't eat the fries" leaves the burger that was on offer with them. */
  function leavesOutPart(words: string): boolean {
    const last = current();
    return last !== undefined && deniesFood(words) && isPartNamedIn(words, last.food);
  }

  /** The user has told of the same food again, and means one more. */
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

    /** Without the one that is being stored: after a restart it is not offered again. */
    stored: (): { offers: OfferedFood[]; settled: SettledFood[] } => ({ offers: open, settled }),

    /** For a new conversation, or for one that goes on */
    restore(offers: readonly OfferedFood[] = [], answered: readonly SettledFood[] = []): void {
      // A promise does not survive being stored.
      open = offers.map((offer) => ({ ...offer, reply: undefined }));
      taken = null;
      settled = [...answered];
      changed();
    },

    /** Offers one more food, or one in place of those that it lists or that the words correct. */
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

    /** What an answer of the AI holds that has not been offered, stored or declined before. */
    newIn(food: FoodData | null, { words, isActedOn }: OpenQuestion): FoodData | null {
      const offered = open.map((offer) => offer.food);
      if (!food || isActedOn) return food && without([...offered, ...settled], food);
      const isNamed = isNamedIn(words, food);
      const last = current();
      if (last && isNamed && takesOff(words)) {
        // The AI may have described only what is to go.
        const rest = without([food], last.food);
        if (rest !== last.food) return rest;
        if (isDeleteIntent(words)) return null;
      }
      // "I didn't finish the fries" tells of those on offer with the burger, and of no others.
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

    /** The food on offer has got a yes. */
    take(meal: MealType): Offer | undefined {
      const offer = current();
      if (!offer) return undefined;
      open.pop();
      taken = offer;
      settled.push({ ...offer.food, storedAs: meal });
      storeAgain();
      return offer;
    },

    /** It is stored. */
    close(offer: Offer): void {
      if (taken !== offer) return;
      taken = null;
      changed();
    },

    /** It could not be stored. Nothing happens when the conversation has ended since. */
    giveBack(offer: Offer): void {
      if (!unsettle(offer.food)) return;
      // Another food may be on the card by now.
      open.splice(taken === offer ? open.length : -1, 0, offer);
      if (taken === offer) taken = null;
      changed();
    },

    decline(): void {
      const offer = open.pop();
      if (offer) settled.push(offer.food);
      changed();
    },

    /** Whether Ravo asks for the food on the card, or will come back to it. */
    asks(): boolean {
      const next = open.at(-1);
      return next !== undefined && (next.isAsked || !next.askedAgain);
    },

    /** Water that the user told of */
    settle: (food: FoodData) => void settled.push(food),
    unsettle,

    /** Only the cards stay: Ravo does not come back to what is on offer now. */
    askNoMore,

    /** The app itself speaks of a meal that may be the one on offer. By another name its card stays. */
    withdraw(text: string): void {
      open = open.filter(({ food }) => !isNamedIn(text, food));
      askNoMore();
      changed();
    },
  };
}

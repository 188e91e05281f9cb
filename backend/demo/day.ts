/*
 * Plans the meals, drinks, jog, doses and body data of one date without touching the database.
 * `planDay` gets one dice for the date, and every choice and time draws from it in turn. The order
 * of these draws is therefore part of the result: adding or moving one changes what the later ones
 * give.
 */
import { parseLocalDate } from '@/lib/dates/local-date';
import { BREAKFASTS, COFFEE, DINNERS, LUNCHES, SNACKS, type Dish } from './menu';
import { diceFor, type Dice } from './random';

export interface Eaten {
  at: Date;
  source: 'ai_chat' | 'quick_water' | 'quick_coffee';
  mealType: string | null;
  dish: Dish;
}

interface Jog {
  at: Date;
  minutes: number;
}

/** What the demo's person does on a day. The same date always gives the same day. */
export interface Day {
  date: string;
  eaten: Eaten[];
  jog: Jog | null;
  /** Time slots of the supplements taken. */
  doses: { at: Date; slot: string }[];
  steps: number;
  sleepMinutes: number;
  restingHeartRate: number;
}

const WATER: Dish = { name: '饮水 Water', made: '250 ml water' };
const WATER_TIMES = ['07:10', '10:20', '13:40', '15:50', '17:40', '20:30'];
/**
 * The slots must match those in the supplements' `time_slots`, or no dose is logged for them.
 */
const DOSES = [
  { slot: 'morning', time: '08:10' },
  { slot: 'noon', time: '12:50' },
  { slot: 'before_bed', time: '22:15' },
];

/**
 * Returns a function that sets a clock time on the date and delays it at random. Minutes above 59
 * carry over: 12:50 with a delay of 15 becomes minute 65, which is 13:05.
 */
const clockOn = (date: string, dice: Dice) => {
  const midnight = parseLocalDate(date) ?? new Date();
  return (time: string, spreadMinutes = 20) => {
    const [hours, minutes] = time.split(':').map(Number);
    // A copy, because `setHours` changes its object and `midnight` serves every time of the day.
    const at = new Date(midnight);
    at.setHours(hours, minutes + dice.between(0, spreadMinutes), dice.between(0, 59));
    return at;
  };
};

export const planDay = (date: string): Day => {
  const dice = diceFor(date);
  const at = clockOn(date, dice);
  const meal = (time: string, mealType: string, list: readonly Dish[]): Eaten => ({
    at: at(time, 40),
    source: 'ai_chat',
    mealType,
    dish: dice.pick(list),
  });
  const eaten: Eaten[] = [
    meal('07:40', 'breakfast', BREAKFASTS),
    meal('12:10', 'lunch', LUNCHES),
    meal('18:30', 'dinner', DINNERS),
    { at: at('09:30'), source: 'quick_coffee', mealType: 'beverage', dish: COFFEE },
    ...WATER_TIMES.filter(() => dice.chance(0.9)).map((time): Eaten => ({
      at: at(time),
      source: 'quick_water',
      mealType: null,
      dish: WATER,
    })),
  ];
  if (dice.chance(0.7)) eaten.push(meal('15:20', 'snack', SNACKS));
  // The snack was appended last, so sorting puts it in its place. Jogs last a multiple of five
  // minutes: a draw of 4 gives 20.
  return {
    date,
    eaten: eaten.sort((a, b) => a.at.getTime() - b.at.getTime()),
    jog: dice.chance(0.4) ? { at: at('17:10'), minutes: dice.between(2, 6) * 5 } : null,
    doses: DOSES.filter(() => dice.chance(0.85)).map(({ slot, time }) => ({ slot, at: at(time) })),
    steps: dice.between(5200, 11800),
    sleepMinutes: dice.between(385, 485),
    restingHeartRate: dice.between(58, 65),
  };
};

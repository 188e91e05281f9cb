/** What somebody wants, as far as the app answers it without the AI. */

const YES = /^(?:是|好|对|记录|确认|yes|ok|sure|record|right|yeah|yep|嗯|可以|行|没问题)/i;
const NO = /^(?:不|否|取消|算了|no|cancel|skip|别)/i;

export const isConfirmation = (words: string): boolean => YES.test(words.trim());
export const isDenial = (words: string): boolean => NO.test(words.trim());

const TRAILING = /[。！!.,，\s]+$/;
const FAREWELL =
  /^(?:再见|拜拜|拜了|下次见|回见|bye|goodbye|see\s*you|晚安|good\s*night|我先走了|就这样吧|没事了|没什了|没有了|结束吧|结束|end|quit|exit)$/i;
/** A longer sentence with such a word is about something else. */
const LONGEST_FAREWELL = 14;

export function isGoodbyeIntent(words: string): boolean {
  return (
    FAREWELL.test(words.trim().replace(TRAILING, '')) ||
    (words.length <= LONGEST_FAREWELL && /再见|拜拜|bye/i.test(words))
  );
}

const DELETE = /删除|撤销|取消.{0,4}记录|不要.{0,4}记录了|去掉|移除|delete|remove|undo.*record/is;

export const isDeleteIntent = (words: string): boolean => DELETE.test(words);

const EATING = new RegExp(
  [
    '[吃喝]|早餐|午餐|晚餐|宵夜|加餐|下午茶|记录|帮我记|记一下|加一份|来一份',
    "i ate|i had|i'm eating|i drank|i'm drinking|i've eaten|i've had|just ate|just had|just drank|eaten|drink",
    'meal|breakfast|lunch|dinner|snack|supper|record|log this|log it|log my|add to log',
  ].join('|'),
  'i',
);

/** Whether the words may tell of something that was eaten, so that its food can be offered for the day's meals. */
export const userIntentSuggestsFood = (words: string): boolean => EATING.test(words);

import { sendMealReviewStream } from '@/lib/ai-service';
import { SHORTEST_ADVICE } from '@/lib/food-recognition/advice';
import { reviewContext } from '@/lib/food-recognition/ai-context';
import type { Review, RunState } from '@/lib/food-recognition/run-state';
import { readableReply, readableSoFar } from '@/lib/nutrition-parser';
import type { FoodData } from '@/lib/nutrition/food-record';
import { fencedText } from '@/lib/utils/json-finder';

interface Reviewed {
  food: FoodData;
  analysis: string;
  /** Stands in for a review that fails. */
  advice: string;
  /** Stands above the review. May be empty. */
  answer: string;
  /** Its meal keeps the review alone; one told in words keeps the answer, too. */
  isPhoto: boolean;
}

/**
 * Asks for a few sentences about the meal of an analysis. The review goes on when the camera closes, since the
 * meal may be recorded by then; it shows only while its card does.
 */
export function startReview(state: RunState, { food, analysis, advice, answer, isPhoto }: Reviewed): Review {
  const review: Review = { food, text: isPhoto ? '' : answer, finished: false, whole: Promise.resolve('') };
  const belowAnswer = (text: string) => [answer, text].filter(Boolean).join('\n\n');
  const write = (text: string, adviceText = belowAnswer(text)) => {
    review.text = isPhoto ? text : adviceText;
    if (state.card?.review === review) state.show({ adviceText, adviceReady: review.finished });
  };

  async function read(): Promise<string> {
    const meal = fencedText(analysis, 'json') || analysis.trim();
    const context = await reviewContext(state);
    let reply = '';
    await sendMealReviewStream(meal, context, state.host.locale, state.userId ?? '', (soFar) => {
      reply = soFar;
      write(readableSoFar(soFar));
    });
    review.finished = true;
    const written = readableReply(reply);
    // Half a review is better than none: a broken stream keeps what has arrived.
    if (written || advice.length < SHORTEST_ADVICE) write(written);
    // An answer is most often the advice itself.
    else write(advice, answer.length < SHORTEST_ADVICE ? belowAnswer(advice) : answer);
    return review.text.trim();
  }
  review.whole = read();
  return review;
}

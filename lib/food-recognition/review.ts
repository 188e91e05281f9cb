import { sendMealReviewStream } from '@/lib/ai-service';
import { SHORTEST_ADVICE } from '@/lib/food-recognition/advice';
import { reviewContext } from '@/lib/food-recognition/ai-context';
import type { Review, RunState } from '@/lib/food-recognition/run-state';
import { readableReply } from '@/lib/nutrition-parser';
import type { FoodData } from '@/lib/nutrition/food-record';
import { fencedText } from '@/lib/utils/json-finder';

interface Reviewed {
  food: FoodData;
  analysis: string;
  /** Stands in for a review that fails. */
  advice: string;
}

/**
 * Asks for a few sentences about the meal of an analysis. The review goes on when the camera closes, since the
 * meal may be recorded by then; it shows only while its card does.
 */
export function startReview(state: RunState, { food, analysis, advice }: Reviewed): Review {
  const review: Review = { food, text: '', finished: false, whole: Promise.resolve('') };
  const write = (answer: string) => {
    const text = readableReply(answer);
    review.text = text;
    if (state.card?.review === review) state.show({ adviceText: text, adviceReady: review.finished });
  };

  async function read(): Promise<string> {
    const meal = fencedText(analysis, 'json') || analysis.trim();
    const context = await reviewContext(state);
    await sendMealReviewStream(meal, context, state.host.locale, state.userId ?? '', write);
    // Half a review is better than none: a broken stream keeps what has arrived.
    if (!review.text && advice.length >= SHORTEST_ADVICE) write(advice);
    review.finished = true;
    write(review.text);
    return review.text.trim();
  }
  review.whole = read();
  return review;
}

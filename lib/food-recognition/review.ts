import { sendMealReviewStream } from '@/lib/ai-service';
import { SHORTEST_ADVICE } from '@/lib/food-recognition/advice';
import { reviewContext } from '@/lib/food-recognition/ai-context';
import type { Review, RunState } from '@/lib/food-recognition/run-state';
import { readableReply } from '@/lib/nutrition-parser';
import { fencedText } from '@/lib/utils/json-finder';

/**
 * Asks for a few sentences about the meal of an analysis. The review goes on when the camera closes, since the
 * meal may be recorded by then; it shows only while its card does.
 */
export function startReview(state: RunState, analysis: string, fallback: string): Review {
  const review: Review = { text: '', finished: false, whole: Promise.resolve('') };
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
    if (!review.text && fallback.length >= SHORTEST_ADVICE) write(fallback);
    review.finished = true;
    write(review.text);
    return review.text.trim();
  }
  review.whole = read();
  return review;
}

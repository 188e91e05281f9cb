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
  /** Shown instead of a review that fails. */
  advice: string;
  /** The AI's words that are shown above the review. May be empty. */
  answer: string;
  /**
   * Whether the meal was photographed. It is then stored with the review only, a described meal also with the answer.
   */
  isPhoto: boolean;
}

/**
 * Requests a short review of an analysed meal. The request continues when the camera closes, because the meal may be
 * recorded by then. The review is only shown while its card is.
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
    // If the stream breaks, the part of the review that has arrived is kept.
    if (written || advice.length < SHORTEST_ADVICE) write(written);
    // The advice is usually the same text as the answer, so it is only shown if there is no real answer.
    else write(advice, answer.length < SHORTEST_ADVICE ? belowAnswer(advice) : answer);
    return review.text.trim();
  }
  review.whole = read();
  return review;
}

/*
 * Sends a description to the AI and turns the reply into a card, an answer in words or an error.
 * The run is begun before the first wait, and after each request its result is dropped if a newer
 * run or a reset has taken over. Storing the chat goes on beside this and does not hold up the
 * card.
 */
import { getI18n } from '@/constants/i18n';
import { sendChatMessage } from '@/lib/ai-service';
import { analysisContext } from '@/lib/food-recognition/ai-context';
import { isWorking, showAnswer, showError, showPictureOf } from '@/lib/food-recognition/analysis';
import { keep } from '@/lib/food-recognition/keepsake';
import { showCard } from '@/lib/food-recognition/new-card';
import { hiddenChat } from '@/lib/records/hidden-chat';
import { failureText, mealIn, withName } from '@/lib/food-recognition/replies';
import type { RunState } from '@/lib/food-recognition/run-state';

/** Turns a typed or spoken description into a card. */
export async function recognizeText(state: RunState, text: string): Promise<void> {
  if (isWorking(state)) return;
  const { host, show, userId } = state;
  const { locale } = host;
  const t = getI18n(locale);
  if (!userId) return showError(state, t.notLoggedIn);

  const run = state.runs.begin();
  state.again = () => void recognizeText(state, text);
  // Read before `show` clears `foodData`, as this is the card to return to. Without a card,
  // `corrected` becomes null.
  const before = state.store.get();
  state.corrected = before.foodData && before;
  const understanding = locale === 'zh' ? '语义理解中...' : 'Understanding...';
  show({
    stage: 'analyzing',
    error: '',
    errorKind: null,
    foodData: null,
    backgroundImage: null,
    previewUri: null,
    step2Phase: 'analyzing',
    resourceWaitSince: null,
    inference: null,
    correctionText: '',
    failedCorrection: '',
    processingText: understanding,
    recognitionText: understanding,
  });
  // Hands over the earlier state and the words, so that a failed correction can offer both again.
  const fail = (error: string) => showError(state, error, { card: before, correction: text });

  // The user's words are stored even if the analysis fails, and before the answer. The analysis does not wait for that.
  const chat = hiddenChat(userId);
  const asked = chat.ask(text);
  try {
    const { system = '' } = await analysisContext(state);
    if (!run.isCurrent()) return;
    const reply = await sendChatMessage(
      [{ role: 'user', content: text }],
      system,
      userId,
      host.userName,
      locale,
      true,
    );
    if (!run.isCurrent()) return;
    const { message } = reply;
    if (!reply.success || !message) return fail(failureText(reply, locale, t.nutritionAnalysisFailed));

    // Waiting for `asked` keeps the question before its answer in the chat. The card gets `kept`
    // at once, while `messageId` is filled in later.
    const kept = keep(async (stored) => {
      await asked;
      stored.messageId = await chat.answer(message);
    });
    const meal = mealIn(message, locale);
    if (!meal) return showAnswer(state, message, { card: before, correction: text });
    const food = withName(meal.food, '', t);
    showCard(state, { ...meal, food, photo: null, kept }, { processingText: '' });
    // Not awaited: the card is usable before its picture arrives.
    void showPictureOf(food.name, state, run);
  } catch (error) {
    console.error('[useFoodRecognition] processText error:', error);
    if (run.isCurrent()) fail(t.systemBusy);
  }
}

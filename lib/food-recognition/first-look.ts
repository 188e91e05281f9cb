import { getI18n } from '@/constants/i18n';
import { recognizeFoodImage } from '@/lib/ai-service';
import { getSystemPrompt } from '@/lib/ai-system-prompt';
import { showNotFood, showPictureOf } from '@/lib/food-recognition/analysis';
import type { Run, RunState, SentPhoto } from '@/lib/food-recognition/run-state';
import type { Waiting } from '@/lib/food-recognition/waiting';

/** A quick request that names the food within seconds, while the full analysis runs. */
export interface FirstLook {
  /** The names of the food. Empty until the first look has ended, or if it found none. */
  names: string;
  /** Whether the full analysis was faster. The first look then only adds a picture. */
  overtaken: boolean;
  ended: Promise<void>;
}

/** Whether the server has switched off the first look. This lasts until the app restarts. */
let switchedOff = false;

export function startFirstLook(
  state: RunState,
  run: Run,
  { photo, waiting }: { photo: SentPhoto; waiting: Waiting },
): FirstLook | null {
  const { locale } = state.host;
  const look: FirstLook = { names: '', overtaken: false, ended: Promise.resolve() };
  const showAnalysing = (recognitionText: string) => {
    const processingText = getI18n(locale).analyzingFood;
    if (!look.overtaken) state.show({ stage: 'analyzing', recognitionText, processingText });
  };
  if (switchedOff) {
    showAnalysing('');
    return null;
  }

  async function read() {
    const reply = await recognizeFoodImage(
      photo.base64,
      photo.mediaType,
      locale,
      getSystemPrompt('food_recognition_step1', locale) ?? undefined,
      waiting.firstLookSent,
      photo.path,
    );
    waiting.firstLookEnded();
    if (reply.step1_disabled) switchedOff = true;
    if (!run.isCurrent()) return;
    if (reply.step1_disabled) return showAnalysing('');
    if (reply.not_food) {
      // A card that is already shown stays.
      if (!state.store.get().foodData) showNotFood(state, reply.message);
      return;
    }
    look.names = reply.foodNames ?? '';
    const shown = look.names || (locale === 'en' ? 'food' : '食物');
    showAnalysing(reply.foodSummary ? `${shown}\n${reply.foodSummary}` : shown);
    void showPictureOf(shown, state, run);
  }
  look.ended = read();
  return look;
}

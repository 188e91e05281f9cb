import { useEffect, useEffectEvent } from 'react';

import { CameraModal } from '@/components/camera/CameraModal';
import { useMealContexts } from '@/components/camera/useMealContexts';
import type { MealType } from '@/constants/meal-types';
import { useAuthContext } from '@/hooks/useAuth';
import { useFoodRecognition } from '@/hooks/useFoodRecognition';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useUnstored } from '@/hooks/useUnstored';
import type { FoodData } from '@/lib/nutrition/food-record';

/** What to do when the camera opens. */
export interface CameraOpening {
  /** The type to record the meal with. Without one the user is asked. */
  mealType?: MealType;
  /** The address of a photo shared from another app. It is analysed without being cropped. */
  image?: string;
}

/** The analysis of a shared photo starts after the camera has slid in. */
const SLIDE_IN_MS = 350;

interface FoodCameraProps {
  /** Must be a new object for each opening. */
  opening: CameraOpening;
  visible: boolean;
  onClose: () => void;
  /** Whether the camera also offers favourite meals. */
  favorites?: boolean;
  /** Called after a meal has been recorded. */
  onRecorded?: (food: FoodData) => void;
}

/**
 * The food camera with its recognition. Keep it mounted while it is closed: the recognition remembers what was recorded
 * before.
 */
export function FoodCamera({ opening, visible, onClose, favorites = false, onRecorded }: FoodCameraProps) {
  const { user, profile } = useAuthContext();
  const locale = useLanguage();
  const t = useTexts();
  const { health, review } = useMealContexts({ userId: user?.id, profile, locale, opening, visible });
  const recognition = useFoodRecognition(user?.id, profile?.full_name ?? undefined, locale, health, review);

  const start = useEffectEvent((mealType: MealType | undefined) => {
    recognition.reset();
    if (mealType) recognition.setPreselectedMealType(mealType);
  });
  const analyse = useEffectEvent((image: string) => recognition.processImage(image, 0, 0));
  const reset = useEffectEvent(() => recognition.reset());

  useEffect(() => {
    // The state is reset at once, so that a recording that fails later shows a notice. The closed camera could not show
    // the error.
    if (!visible) return reset();
    const { image, mealType } = opening;
    start(mealType);
    if (!image) return;
    const timer = setTimeout(() => analyse(image), SLIDE_IN_MS);
    return () => clearTimeout(timer);
  }, [opening, visible]);

  const { stage, foodData } = recognition;
  useUnstored(visible && stage !== 'idle' && stage !== 'success');
  const tellRecorded = useEffectEvent(() => foodData && onRecorded?.(foodData));
  useEffect(() => {
    if (stage === 'success') tellRecorded();
  }, [stage]);

  if (!visible) return null;
  const camera = {
    ...recognition,
    processingText: recognition.processingText || t.processingImage,
    visible,
    locale,
    userId: user?.id,
    onClose,
    // The back key first returns to the card, so that the user does not lose it.
    onBack: () => {
      if (!recognition.backToCard()) onClose();
    },
    onCapture: recognition.processImage,
    onTextInput: recognition.processText,
    onCorrectFood: recognition.correctFood,
    onApplyFavorite: favorites ? recognition.applyFavorite : undefined,
    onAdjust: recognition.adjust,
    onStartLabelScan: recognition.startLabelScan,
    onCancelLabelScan: recognition.cancelLabelScan,
    onScanLabel: recognition.processLabel,
    onRevertLabel: recognition.revertToAIEstimate,
    onConfirm: recognition.confirmRecord,
    onSelectMeal: recognition.selectMealType,
    onSkip: recognition.skipRecord,
    onRetry: recognition.retry,
  };
  return <CameraModal {...camera} />;
}

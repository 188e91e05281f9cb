import { useEffect, useRef, useState } from 'react';

import type { MealType } from '@/constants/meal-types';
import { takePendingAnalyzeImage } from '@/lib/app-intents';
import { requestPhotoAIConsent } from '@/lib/food-recognition/photo-ai-consent';
import {
  APP_EVENT_ANALYZE_IMAGE,
  APP_EVENT_CLOSE_CAMERA,
  APP_EVENT_OPEN_CAMERA,
  APP_EVENT_OPEN_CAMERA_WITH_MEAL,
  emitAppEventWithPayload,
  onAppEvent,
  onAppEventWithPayload,
} from '@/lib/tab-events';

/** What the camera needs of the food recognition behind it. */
export interface RecognitionControls {
  /** Back to the start; what still runs is dropped. */
  reset(): void;
  setPreselectedMealType(mealType: MealType): void;
  /** A width and height of 0: the whole picture, not the part in the viewfinder. */
  processImage(uri: string, width: number, height: number): void;
}

/** Lets the camera slide in before the work starts, and out before its state goes. */
const SLIDE_IN_MS = 350;
const SLIDE_OUT_MS = 300;

/** Opens the food camera for whoever asks on the event bus, once the user agrees to photos going to the AI. */
export function useCamera(recognition: RecognitionControls): { visible: boolean; close: () => void } {
  const [visible, setVisible] = useState(false);
  /** What follows the slide; the next opening or closing overtakes it. */
  const next = useRef<ReturnType<typeof setTimeout>>(undefined);

  const open = async (begin?: () => void) => {
    if (!(await requestPhotoAIConsent())) return;
    clearTimeout(next.current);
    recognition.reset();
    begin?.();
    setVisible(true);
  };
  const analyze = (uri: string) =>
    open(() => {
      next.current = setTimeout(() => recognition.processImage(uri, 0, 0), SLIDE_IN_MS);
    });
  const close = () => {
    setVisible(false);
    clearTimeout(next.current);
    next.current = setTimeout(recognition.reset, SLIDE_OUT_MS);
  };

  // Renewed with each drawing, so that the handlers always know the present recognition.
  useEffect(() => {
    const subscriptions = [
      onAppEvent(APP_EVENT_OPEN_CAMERA, () => void open()),
      onAppEvent(APP_EVENT_CLOSE_CAMERA, close),
      onAppEventWithPayload(APP_EVENT_OPEN_CAMERA_WITH_MEAL, (wish) =>
        open(() => wish?.mealType && recognition.setPreselectedMealType(wish.mealType)),
      ),
      onAppEventWithPayload(APP_EVENT_ANALYZE_IMAGE, (image) => {
        if (!image?.uri) return;
        takePendingAnalyzeImage();
        void analyze(image.uri);
      }),
    ];
    return () => subscriptions.forEach((unsubscribe) => unsubscribe());
  });

  // A picture that was handed in before the tabs were there.
  useEffect(() => {
    const uri = takePendingAnalyzeImage();
    if (uri) emitAppEventWithPayload(APP_EVENT_ANALYZE_IMAGE, { uri });
  }, []);

  return { visible, close };
}

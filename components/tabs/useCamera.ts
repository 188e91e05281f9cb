import { useEffect, useEffectEvent, useRef, useState } from 'react';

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

/** What the camera calls in the food recognition. */
export interface RecognitionControls {
  /** Goes back to the start and drops the recognition that is under way. */
  reset(): void;
  setPreselectedMealType(mealType: MealType): void;
  /** With a width and height of 0 the whole picture is analysed, not only the part in the viewfinder. */
  processImage(uri: string, width: number, height: number): void;
}

/** The camera slides in before the analysis starts, and out before the recognition is reset. */
const SLIDE_IN_MS = 350;
const SLIDE_OUT_MS = 300;

/** Opens and closes the food camera on app events. It opens only with consent to send photos to the AI. */
export function useCamera(recognition: RecognitionControls): { visible: boolean; close: () => void } {
  const [visible, setVisible] = useState(false);
  /** Runs after the slide, unless the camera is opened or closed again before. */
  const afterSlide = useRef<ReturnType<typeof setTimeout>>(undefined);

  const open = async (prepare?: () => void) => {
    if (!(await requestPhotoAIConsent())) return;
    clearTimeout(afterSlide.current);
    recognition.reset();
    prepare?.();
    setVisible(true);
  };
  const close = () => {
    setVisible(false);
    clearTimeout(afterSlide.current);
    afterSlide.current = setTimeout(recognition.reset, SLIDE_OUT_MS);
  };

  const openFor = useEffectEvent((mealType?: MealType) =>
    open(() => mealType && recognition.setPreselectedMealType(mealType)),
  );
  const analyze = useEffectEvent((uri: string) =>
    open(() => {
      afterSlide.current = setTimeout(() => recognition.processImage(uri, 0, 0), SLIDE_IN_MS);
    }),
  );
  const closeNow = useEffectEvent(close);
  useEffect(() => {
    const subscriptions = [
      onAppEvent(APP_EVENT_OPEN_CAMERA, () => void openFor()),
      onAppEvent(APP_EVENT_CLOSE_CAMERA, () => closeNow()),
      onAppEventWithPayload(APP_EVENT_OPEN_CAMERA_WITH_MEAL, (meal) => void openFor(meal?.mealType)),
      onAppEventWithPayload(APP_EVENT_ANALYZE_IMAGE, (image) => {
        if (!image?.uri) return;
        takePendingAnalyzeImage();
        void analyze(image.uri);
      }),
    ];
    return () => subscriptions.forEach((unsubscribe) => unsubscribe());
  }, []);

  // A picture that arrived before the tabs were mounted.
  useEffect(() => {
    const uri = takePendingAnalyzeImage();
    if (uri) emitAppEventWithPayload(APP_EVENT_ANALYZE_IMAGE, { uri });
  }, []);

  return { visible, close };
}

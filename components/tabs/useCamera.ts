import { useEffect, useEffectEvent, useState } from 'react';

import type { CameraOpening } from '@/components/camera/FoodCamera';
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

interface Camera {
  opening: CameraOpening;
  visible: boolean;
}

/**
 * Opens and closes the food camera on app events. It opens only with consent to send photos to the AI. `camera` is
 * null until it opens for the first time.
 */
export function useCamera(): { camera: Camera | null; close: () => void } {
  const [camera, setCamera] = useState<Camera | null>(null);
  const close = () => setCamera((last) => last && { ...last, visible: false });
  const closeNow = useEffectEvent(close);

  useEffect(() => {
    const open = async (opening: CameraOpening) => {
      if (await requestPhotoAIConsent()) setCamera({ opening, visible: true });
    };
    const subscriptions = [
      onAppEvent(APP_EVENT_OPEN_CAMERA, () => void open({})),
      onAppEvent(APP_EVENT_CLOSE_CAMERA, () => closeNow()),
      onAppEventWithPayload(
        APP_EVENT_OPEN_CAMERA_WITH_MEAL,
        (meal) => void open({ mealType: meal?.mealType }),
      ),
      onAppEventWithPayload(APP_EVENT_ANALYZE_IMAGE, (photo) => {
        if (!photo?.uri) return;
        takePendingAnalyzeImage();
        void open({ image: photo.uri });
      }),
    ];
    return () => subscriptions.forEach((unsubscribe) => unsubscribe());
  }, []);

  // Opens the camera with a picture that arrived before the tabs were mounted.
  useEffect(() => {
    const uri = takePendingAnalyzeImage();
    if (uri) emitAppEventWithPayload(APP_EVENT_ANALYZE_IMAGE, { uri });
  }, []);

  return { camera, close };
}

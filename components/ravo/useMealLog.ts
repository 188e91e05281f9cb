import { useEffect, useRef, useState } from 'react';

import type { CameraOpening } from '@/components/camera/FoodCamera';
import type { AppLocale } from '@/constants/i18n';
import { hasPhotoAIConsent, requestPhotoAIConsent } from '@/lib/food-recognition/photo-ai-consent';
import type { FoodData } from '@/lib/nutrition/food-record';
import { mealMessage } from '@/lib/ravo/meal-message';
import { wait } from '@/lib/utils/wait';

/** The camera shows its success message for this long, and slides out before Ravo comments on the meal. */
const SUCCESS_MS = 800;
const SLIDE_OUT_MS = 300;

interface Props {
  locale: AppLocale;
  /** Stops listening before the camera opens. */
  hush: () => void;
  /** Sends Ravo a message about the recorded meal. */
  discuss: (message: string) => void;
}

/** The food camera over the conversation. `camera` is null until it was opened once. */
export function useMealLog({ locale, hush, discuss }: Props) {
  const [camera, setCamera] = useState<{ opening: CameraOpening; visible: boolean } | null>(null);
  const mounted = useRef(false);
  useEffect(() => {
    mounted.current = true;
    return () => {
      mounted.current = false;
    };
  }, []);

  const onClose = () => setCamera((held) => held && { ...held, visible: false });
  return {
    camera,
    onClose,
    async open() {
      if (!hasPhotoAIConsent() && !(await requestPhotoAIConsent())) return;
      hush();
      setCamera({ opening: {}, visible: true });
    },
    async onRecorded(food: FoodData) {
      const [message] = await Promise.all([mealMessage(food, locale), wait(SUCCESS_MS)]);
      onClose();
      await wait(SLIDE_OUT_MS);
      if (mounted.current) discuss(message);
    },
  };
}

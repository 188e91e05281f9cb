import { useEffect, useRef, useState } from 'react';

import { texts } from '@/components/camera/texts';
import { useTexts } from '@/hooks/useTexts';
import { NetToast } from '@/lib/net-toast';
import type { CameraHandle, CameraState, TakenPicture } from '@/lib/platform/camera';
import { haptic } from '@/lib/platform/haptics';
import { pickPhoto } from '@/lib/platform/photo-library';
import type { Picture } from '@/lib/platform/picture-editing';

/**
 * Takes a photo with the camera or picks one from the library, one at a time. `resting` is true while the preview is
 * not rendered.
 */
export function useShutter(resting = false) {
  const t = useTexts(texts);
  const camera = useRef<CameraHandle>(null);
  // A ref, because the `taking` state changes too late to block a quick second tap.
  const working = useRef(false);
  const [taking, setTaking] = useState(false);
  const [state, setState] = useState<CameraState | null>(null);
  // The camera is not ready at once when the preview returns.
  if (resting && state === 'ready') setState(null);
  const closed = useRef(false);
  useEffect(() => {
    closed.current = false;
    return () => void (closed.current = true);
  }, []);

  return {
    preview: { ref: camera, onState: setState },
    unavailable: state === 'unavailable',
    taking,
    ready: state === 'ready' && !taking,

    /** Returns null when there is no photo. After a failure the user sees a notice. */
    async shoot(): Promise<TakenPicture | null> {
      if (working.current) return null;
      working.current = true;
      setTaking(true);
      haptic('medium');
      const taken = await camera.current?.takePicture();
      working.current = false;
      setTaking(false);
      // The preview is also unmounted when the user starts to type.
      if (closed.current || !camera.current || !taken) return null;
      if (!taken.success) NetToast.error(t.captureFailed);
      return taken.success ? taken.data : null;
    },

    async pick(): Promise<Picture | null> {
      if (working.current) return null;
      working.current = true;
      const picked = await pickPhoto('library');
      working.current = false;
      if (closed.current) return null;
      if (picked.kind === 'error') NetToast.error(t.photoFailed);
      return picked.kind === 'photo' ? picked.photo : null;
    },
  };
}

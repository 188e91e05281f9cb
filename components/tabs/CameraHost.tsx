import { useCamera, type RecognitionControls } from '@/components/tabs/useCamera';
import { lazyView } from '@/components/ui/lazyView';

const CameraModal = lazyView(async () => (await import('@/components/camera/CameraModal')).CameraModal);

// The food recognition will come in here, and its state will go to the camera.
const recognition: RecognitionControls = {
  reset: () => {},
  setPreselectedMealType: () => {},
  processImage: () => {},
};

/** The food camera over the tabs. It is mounted only while it shows, so that each opening starts afresh. */
export function CameraHost() {
  const { visible, close } = useCamera(recognition);
  return visible && <CameraModal visible onClose={close} />;
}

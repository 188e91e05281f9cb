import { useCamera } from '@/components/tabs/useCamera';
import { lazyView } from '@/components/ui/lazyView';

const FoodCamera = lazyView(async () => (await import('@/components/camera/FoodCamera')).FoodCamera);

/** The food camera over the tabs. Its code is loaded when it first opens. */
export function CameraHost() {
  const { camera, close } = useCamera();
  return camera && <FoodCamera {...camera} favorites onClose={close} />;
}

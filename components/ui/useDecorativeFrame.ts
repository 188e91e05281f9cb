import { useFrameCallback, useSharedValue } from 'react-native-reanimated';

import { gatherFrame } from '@/components/ui/decorative-frame';

/** Calls the worklet `advance` with the milliseconds to move on by, except while `isHidden` holds. */
export function useDecorativeFrame(advance: (ms: number) => void, isHidden?: () => boolean): void {
  const gathered = useSharedValue(0);
  useFrameCallback(({ timeSincePreviousFrame }) => {
    if (isHidden?.()) return;
    const frame = gatherFrame(gathered.get(), timeSincePreviousFrame);
    gathered.set(frame.gathered);
    if (frame.step > 0) advance(frame.step);
  });
}

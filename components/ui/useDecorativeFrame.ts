import { useEffect } from 'react';
import { useFrameCallback, useSharedValue } from 'react-native-reanimated';

import { gatherFrame } from '@/components/ui/decorative-frame';
import { pageMoving } from '@/components/ui/page-moving';
import { useUncovered } from '@/hooks/useLayer';

/**
 * Calls the worklet `advance` with the milliseconds to move on by. The animation pauses while `running` is false. It
 * also pauses while the page moves or a layer lies over it, to leave the computing time to them.
 */
export function useDecorativeFrame(advance: (ms: number) => void, running = true): void {
  const uncovered = useUncovered();
  const gathered = useSharedValue(0);
  const clock = useFrameCallback(({ timeSincePreviousFrame }) => {
    const frame = gatherFrame(gathered.get(), timeSincePreviousFrame);
    gathered.set(frame.gathered);
    if (frame.step > 0) advance(frame.step);
  }, false);
  useEffect(() => {
    const follow = () => clock.setActive(running && uncovered && !pageMoving.get());
    follow();
    return pageMoving.subscribe(follow);
  }, [clock, running, uncovered]);
}

import { useEffect } from 'react';
import { useFrameCallback, useSharedValue } from 'react-native-reanimated';

import { gatherFrame } from '@/components/ui/decorative-frame';

/** Calls the worklet `advance` with the milliseconds to move on by. Unless it is `running`, no frame is asked for. */
export function useDecorativeFrame(advance: (ms: number) => void, running = true): void {
  const gathered = useSharedValue(0);
  const clock = useFrameCallback(({ timeSincePreviousFrame }) => {
    const frame = gatherFrame(gathered.get(), timeSincePreviousFrame);
    gathered.set(frame.gathered);
    if (frame.step > 0) advance(frame.step);
  }, false);
  useEffect(() => clock.setActive(running), [clock, running]);
}

import { useState } from 'react';

import { ResourceWaitHint } from '@/components/camera/ResourceWaitHint';
import { useTexts } from '@/hooks/useTexts';

/** The AI is busy. Without a time the wait counts from when this is first shown. */
export function AiWait({ since }: { since: number | null }) {
  const t = useTexts();
  const [shownAt] = useState(Date.now);
  return (
    <ResourceWaitHint
      since={since ?? shownAt}
      label={t.inferenceWaiting}
      longLabel={t.inferenceWaitingLong}
    />
  );
}

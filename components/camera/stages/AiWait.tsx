import { useState } from 'react';

import { ResourceWaitHint } from '@/components/camera/ResourceWaitHint';
import { useTexts } from '@/hooks/useTexts';

/** Shows that the AI is busy. Without `since` the countdown starts when this view is mounted. */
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

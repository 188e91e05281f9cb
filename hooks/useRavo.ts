import { useEffect, useState } from 'react';

import { useRavoSessionOperations } from '@/hooks/useRavoSession';
import { createRavo } from '@/lib/ravo/conversation';
import type { RavoOptions } from '@/lib/ravo/types';
import { useStore } from '@/lib/utils/store';

/**
 * The state and the operations of the conversation on one screen. Listening and speaking end when the screen
 * unmounts.
 */
export function useRavo(options: RavoOptions) {
  const sessions = useRavoSessionOperations();
  const [ravo] = useState(() => createRavo(sessions));
  useEffect(() => ravo.setOptions(options));
  useEffect(() => ravo.start(), [ravo]);

  const view = useStore(ravo.store);
  const { sessionActive, sessionTimeLeft, messages } = view;
  return {
    ...view,
    ...ravo.operations,
    sessionExpiringSoon: sessionActive && sessionTimeLeft > 0 && sessionTimeLeft <= 60,
    canSendTranscript: messages.some(({ content }) => content.trim()),
  };
}

export type Ravo = ReturnType<typeof useRavo>;

import { useEffect, useEffectEvent, useState } from 'react';

import { PendingMessage, ViewedMessage } from '@/components/clinic/MessageDialog';
import { texts } from '@/components/clinic/texts';
import { useSplashDone } from '@/hooks/useScreensVisible';
import { useTexts } from '@/hooks/useTexts';
import { useTourBlocker } from '@/hooks/useTourBlocker';
import { createConversation } from '@/lib/clinic/conversation';
import { NetToast } from '@/lib/net-toast';
import { onForeground } from '@/lib/platform/app-state';
import { useStore } from '@/lib/utils/store';

interface Props {
  /** The message that was last opened from the inbox. A new object with the same id opens it again. */
  opened: { id: number } | null;
}

/** Shows the clinic's messages one at a time, on top of the current page. */
export function ClinicMessageCard({ opened }: Props) {
  const t = useTexts(texts);
  const [conversation] = useState(createConversation);
  const { pending, viewed } = useStore(conversation.shown);
  const splashDone = useSplashDone();
  useTourBlocker('clinicMsg', pending !== null);

  useEffect(() => {
    void conversation.poll();
    return onForeground(() => void conversation.poll());
  }, [conversation]);

  const tellFailure = useEffectEvent(() => NetToast.error(t.notOpened));
  useEffect(() => {
    if (!opened) return;
    void conversation.open(opened.id).then((found) => {
      if (!found) tellFailure();
    });
  }, [conversation, opened]);

  if (!splashDone) return null;
  if (pending) return <PendingMessage key={pending.id} message={pending} conversation={conversation} />;
  return viewed && <ViewedMessage key={viewed.id} message={viewed} conversation={conversation} />;
}

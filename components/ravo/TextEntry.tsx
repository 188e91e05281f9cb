import { useState } from 'react';

import { CameraInputSheet } from '@/components/camera/CameraInputSheet';
import { texts } from '@/components/ravo/texts';
import { useTexts } from '@/hooks/useTexts';

interface Props {
  open: boolean;
  /** The last message without an answer. The field starts with it, so that it can be sent again. */
  unanswered: string;
  onClose: () => void;
  onSend: (text: string) => void;
}

/** The sheet for typing a message to Ravo. */
export function TextEntry({ open, unanswered, onClose, onSend }: Props) {
  const t = useTexts(texts);
  const [typed, setTyped] = useState<string | null>(null);
  const draft = typed ?? unanswered;
  const close = () => {
    setTyped(null);
    onClose();
  };
  return (
    <CameraInputSheet
      inputMode={open ? 'text' : null}
      isListening={false}
      label={t.type}
      textPlaceholder={t.typeHint}
      textDraft={draft}
      onTextChange={setTyped}
      onTextSubmit={() => {
        if (!draft.trim()) return;
        close();
        onSend(draft);
      }}
      onVoiceStop={() => {}}
      onDismiss={close}
    />
  );
}

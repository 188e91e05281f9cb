import { useState } from 'react';

import { CameraInputSheet } from '@/components/camera/CameraInputSheet';
import { texts } from '@/components/ravo/texts';
import { useTexts } from '@/hooks/useTexts';

interface Props {
  open: boolean;
  onClose: () => void;
  onSend: (text: string) => void;
}

/** Takes typed words for Ravo. */
export function TextEntry({ open, onClose, onSend }: Props) {
  const t = useTexts(texts);
  const [draft, setDraft] = useState('');
  const close = () => {
    setDraft('');
    onClose();
  };
  return (
    <CameraInputSheet
      inputMode={open ? 'text' : null}
      isListening={false}
      label={t.type}
      textPlaceholder={t.typeHint}
      textDraft={draft}
      onTextChange={setDraft}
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

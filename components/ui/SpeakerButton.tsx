import { IconButton } from '@/components/ui/IconButton';
import { texts } from '@/components/ui/texts';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useOnUnmount } from '@/hooks/useOnUnmount';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { speakBroadcast, stopBroadcast } from '@/lib/speech/broadcast';

interface Props {
  text: string;
  /** The button's colour while it is silent and while it reads aloud. */
  colors?: [string, string];
}

/** Reads a text aloud, and stops when it is pressed again or unmounted. */
export function SpeakerButton({ text, colors }: Props) {
  const t = useTexts(texts);
  const lang = useLanguage();
  const { icon, tint } = useColors();
  const { busy: speaking, run } = useOneAtATime();
  const [idle, active] = colors ?? [icon, tint];

  useOnUnmount(() => {
    if (speaking) stopBroadcast();
  });

  return (
    <IconButton
      icon={speaking ? 'stop-circle' : 'volume-up'}
      size={16}
      label={speaking ? t.stopReading : t.readAloud}
      color={speaking ? active : idle}
      onPress={() => {
        if (speaking) stopBroadcast();
        else void run(() => speakBroadcast(text, lang, { chime: true }));
      }}
    />
  );
}

import { MessageBanner } from '@/components/auth/MessageBanner';
import { Button } from '@/components/ui/Button';
import { fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import type { VoiceOtp } from '@/hooks/useVoiceOtp';

interface Props {
  voice: VoiceOtp;
  /**
   * Called when the button is pressed. A notice then replaces the button, so the parent has to move the focus
   * elsewhere.
   */
  onCall: () => void;
}

/** Offers a phone call that reads the code aloud, for when the text message does not arrive. */
export function VoiceCallRow({ voice, onCall }: Props) {
  const t = useTexts();
  const { tint } = useColors();
  const { voiceBanner: banner, voiceLoading: loading } = voice;
  if (banner) return <MessageBanner message={voice.bannerMessage(banner)} type={banner.type} />;
  return (
    <Button
      kind="outline"
      small
      icon="phone"
      color={tint}
      label={loading ? t.pleaseWait : t.voiceCallFallback}
      disabled={loading}
      onPress={() => {
        onCall();
        void voice.handleVoiceCall();
      }}
      style={{ minHeight: 44, borderColor: fade(tint, 0.33), backgroundColor: fade(tint, 0.07) }}
    />
  );
}

import { Pressable, StyleSheet } from 'react-native';

import { MessageBanner } from '@/components/auth/MessageBanner';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import type { I18nTable } from '@/constants/i18n';
import { AppFonts, Colors } from '@/constants/theme';
import type { VoiceOtp } from '@/hooks/useVoiceOtp';

interface Props {
  voice: VoiceOtp;
  t: I18nTable;
  tint: string;
  /** Called with the press: the button goes, and the focus must not go with it. */
  onCall?: () => void;
}

/** The way out when the text message does not arrive: a call that reads the code out. */
export function VoiceCallRow({ voice, t, tint, onCall }: Props) {
  const { voiceBanner: banner, voiceLoading: loading } = voice;
  // Both palettes have the same red and green.
  if (banner)
    return <MessageBanner message={voice.bannerMessage(banner)} type={banner.type} colors={Colors.light} />;
  return (
    <Pressable
      role="button"
      aria-disabled={loading}
      disabled={loading}
      onPress={() => {
        onCall?.();
        void voice.handleVoiceCall();
      }}
      style={({ pressed }) => [
        styles.button,
        { borderColor: `${tint}55`, backgroundColor: `${tint}12` },
        (pressed || loading) && styles.dim,
      ]}
    >
      <Icon name="phone" size={15} color={tint} />
      <AppText style={[styles.label, { color: tint }]}>
        {loading ? t.pleaseWait : t.voiceCallFallback}
      </AppText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 44,
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 12,
  },
  dim: { opacity: 0.6 },
  label: { flexShrink: 1, fontSize: 14, fontFamily: AppFonts.medium, textAlign: 'center' },
});

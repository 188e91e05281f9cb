import { useState } from 'react';

import { fmt, type AppLocale, type I18nTable } from '@/constants/i18n';
import { useCountdown } from '@/hooks/useCountdown';
import { useTemporary } from '@/hooks/useTemporary';
import { requestVoiceCall } from '@/lib/auth/voice-call';

/** Time to get ready for the call. */
const PREPARE_SECONDS = 6;
const BANNER_MS = 30_000;

export interface VoiceOtpBanner {
  type: 'success' | 'error';
  message: string;
}

interface VoiceOtpTexts {
  prepCountdown: string;
  /** Contains `{phone}` for the caller's number. */
  prepMsg: string;
  callFailed: string;
}

export const voiceTexts = (t: I18nTable): VoiceOtpTexts => ({
  prepCountdown: t.voicePrepCountdown,
  prepMsg: t.voicePrepMsg,
  callFailed: t.voiceCallFailed,
});

type Stage = { name: 'preparing' } | { name: 'calling'; from: string } | { name: 'failed' };

const bannerOf = (stage: Stage, texts: VoiceOtpTexts): VoiceOtpBanner => {
  if (stage.name === 'failed') return { type: 'error', message: texts.callFailed };
  const message = stage.name === 'calling' ? fmt(texts.prepMsg, { phone: stage.from }) : texts.prepCountdown;
  return { type: 'success', message };
};

/** Requests a phone call that reads the code aloud. `phone` is the number whose code is pending, or null. */
export function useVoiceOtp(phone: string | null, locale: AppLocale, texts: VoiceOtpTexts) {
  const [voiceLoading, setLoading] = useState(false);
  const stage = useTemporary<Stage>();
  const countdown = useCountdown();

  const dismissVoiceBanner = () => {
    stage.clear();
    countdown.stop();
  };

  // Leaving the code step ends the wait for the call.
  const [waiting, setWaiting] = useState(phone);
  if (waiting !== phone) {
    setWaiting(phone);
    if (!phone) dismissVoiceBanner();
  }

  const handleVoiceCall = async () => {
    if (voiceLoading || !phone) return;
    stage.show({ name: 'preparing' });
    countdown.start(PREPARE_SECONDS);
    setLoading(true);
    const call = await requestVoiceCall(phone, locale);
    setLoading(false);
    if (call) return stage.show({ name: 'calling', from: call.from ?? phone }, BANNER_MS);
    countdown.stop();
    stage.show({ name: 'failed' });
  };

  return {
    voiceLoading,
    // Without `phone` there is no banner, even if the answer arrives after the user has left the code step.
    voiceBanner: phone && stage.value ? bannerOf(stage.value, texts) : null,
    voiceCountdown: countdown.left,
    handleVoiceCall,
    dismissVoiceBanner,
    bannerMessage: ({ type, message }: VoiceOtpBanner): string =>
      type === 'success' && countdown.left > 0 ? `${message} (${countdown.left})` : message,
  };
}

export type VoiceOtp = ReturnType<typeof useVoiceOtp>;

import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';

import type { AppLocale } from '@/constants/i18n';
import { useAppActive } from '@/hooks/useLive';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { getSystemPrompt } from '@/lib/ai-system-prompt';
import { kv } from '@/lib/kv';
import { speakBroadcast, stopBroadcast } from '@/lib/speech/broadcast';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';

const DELAY_MS = 500;

interface Options {
  text: string | null;
  /** False while the text is still growing. */
  ready?: boolean;
  /** Whether the user sees the view. Without it, the focus of the screen decides. */
  active?: boolean;
  /** Whether a text that is there when the view appears is read, too. By default only later ones are. */
  speakOnAppear?: boolean;
  immediate?: boolean;
}

/** Turns "Zuruvuz reminder. " into "Zuruvuz reminder, ", so that the sentence goes on with the text. */
export const leadIn = (reminder: string, lang: AppLocale): string =>
  reminder.trim().replace(/[。．.！!？?…；;，,、\s]+$/, '') + (lang === 'zh' ? '，' : ', ');

async function prepareVoices(): Promise<void> {
  const [{ preloadNotificationRing }, { syncOnlineVoices }] = await Promise.all([
    import('@/lib/speech/sounds'),
    import('@/lib/speech/online-voices'),
  ]);
  await Promise.all([preloadNotificationRing(), syncOnlineVoices()]);
}

/** Reads new advice aloud while the user sees it, if the setting is on. Leaving the view ends all speech. */
export function useAutoSpeak({
  text,
  ready = true,
  active,
  speakOnAppear = false,
  immediate = false,
}: Options) {
  const onScreen = useIsFocused();
  // Text that arrives while the app is in the background must not be read aloud.
  const focused = useAppActive() && (active ?? onScreen);
  const lang = useLanguage();
  const { ttsReminderPrefix } = useTexts();
  /** The last text that was read or skipped. */
  const taken = useRef<string | null>(null);
  const wasFocused = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    scheduleStartupTask(prepareVoices, 'online-voices');
  }, []);

  const takeText = useEffectEvent(() => {
    // A hidden screen may render only on the user's return. Text that changed meanwhile is skipped.
    const stayed = wasFocused.current;
    wasFocused.current = focused;
    if (kv.get('tts_auto_read') !== 'true' || !ready || !text || text === taken.current) return;
    if (speakOnAppear && !focused) return;
    const isNews = speakOnAppear || (taken.current !== null && focused && stayed);
    taken.current = text;
    if (!isNews) return;
    const prefix = leadIn(getSystemPrompt('tts_reminder_prefix', lang) ?? ttsReminderPrefix, lang);
    clearTimeout(timer.current);
    timer.current = setTimeout(
      () => void speakBroadcast(text, lang, { chime: true, prefix }),
      immediate ? 0 : DELAY_MS,
    );
  });
  useEffect(() => takeText(), [text, ready, focused]);

  useEffect(() => {
    const silence = () => {
      clearTimeout(timer.current);
      stopBroadcast();
    };
    if (focused) return silence;
    silence();
  }, [focused]);
}

import type { AppLocale } from '@/constants/i18n';
import { supabase } from '@/lib/supabase';

/** Asks for a call that reads out the code on its way to `phone`: who will call, or null when nobody does. */
export async function requestVoiceCall(
  phone: string,
  locale: AppLocale,
): Promise<{ from: string | null } | null> {
  try {
    const { data } = await supabase.functions.invoke('request-voice-otp', { body: { phone, locale } });
    return data?.ok === true ? { from: data.from || null } : null;
  } catch {
    return null;
  }
}

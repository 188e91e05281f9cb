import type { AppLocale } from '@/constants/i18n';
import { supabase } from '@/lib/supabase';

/**
 * Requests a call that reads the pending code to `phone`. Returns the caller's number, or null when there
 * will be no call.
 */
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

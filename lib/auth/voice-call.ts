import type { AppLocale } from '@/constants/i18n';
import { supabase } from '@/lib/supabase';

/**
 * Requests a call to `phone` that reads out the pending code. Returns the caller's number, or null if there will be no
 * call.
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

import { useEffect, useState } from 'react';

import { FALLBACK_SUPPORTED_DIALS, fetchSmsRegions, type SmsRegions } from '@/lib/auth/sms-regions';

/**
 * The dialling codes to which text messages can be sent. Each screen or sheet that uses this hook requests
 * them again.
 */
export function useSupportedDials() {
  const [regions, setRegions] = useState<SmsRegions>({ dials: FALLBACK_SUPPORTED_DIALS, senders: {} });

  useEffect(() => {
    let gone = false;
    void fetchSmsRegions().then((answer) => {
      if (!gone) setRegions(answer);
    });
    return () => {
      gone = true;
    };
  }, []);

  return {
    supportedDials: regions.dials,
    isDialSupported: (dial: string): boolean => regions.dials.includes(dial),
    /** The number that sends the codes to that region, if it is known. */
    fromNumberForIso: (iso: string | null | undefined): string | null =>
      regions.senders[(iso ?? '').trim().toUpperCase()] ?? null,
  };
}

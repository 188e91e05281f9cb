import { texts } from '@/components/supplements/texts';
import type { Info } from '@/components/ui/Explanation';
import { useTexts } from '@/hooks/useTexts';

/** The explanation that belongs to all advice of the AI about supplements. */
export function useDisclaimer(): Info {
  const t = useTexts(texts);
  return {
    eyebrow: t.disclaimerEyebrow,
    title: t.disclaimerTitle,
    body: t.disclaimerBody,
    sub: t.disclaimerSub,
    ctaLabel: t.disclaimerCta,
  };
}

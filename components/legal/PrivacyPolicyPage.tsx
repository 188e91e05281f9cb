import { TermsText } from '@/components/legal/TermsText';
import { texts } from '@/components/legal/texts';
import { Screen } from '@/components/ui/Screen';
import { useTexts } from '@/hooks/useTexts';

/** Android's health permissions link to this page, so it also opens without an account. */
export function PrivacyPolicyPage() {
  const t = useTexts(texts);
  return (
    <Screen title={t.title}>
      <TermsText />
    </Screen>
  );
}

import { TermsText } from '@/components/legal/TermsText';
import { texts } from '@/components/legal/texts';
import { Screen } from '@/components/ui/Screen';
import { useTexts } from '@/hooks/useTexts';

/** Android's page of health permissions leads here, whether or not the reader has an account. */
export function PrivacyPolicyPage() {
  const t = useTexts(texts);
  return (
    <Screen title={t.title}>
      <TermsText />
    </Screen>
  );
}

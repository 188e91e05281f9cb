import { StyleSheet } from 'react-native';

import { concernName, lossCautionTexts } from '@/components/onboarding/steps/concerns';
import { useConcerns } from '@/components/onboarding/steps/useConcerns';
import { AppText } from '@/components/ui/AppText';
import { fmt } from '@/constants/i18n';
import { fade, Radius, Status } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import type { BodyAnswers } from '@/lib/onboarding/choices';

/** Speaks against a choice that stays open. */
export const Caution = ({ children }: { children: string }) => (
  <AppText tone="warning" style={styles.caution}>
    {children}
  </AppText>
);

/** For who should lose weight with a doctor only. Of a pregnancy the page of the goals has spoken already. */
export function LossCaution(answers: BodyAnswers) {
  const t = useTexts(lossCautionTexts);
  const language = useLanguage();
  const concerns = useConcerns(answers).filter((concern) => concern !== 'with_child');
  if (concerns.length === 0) return null;
  const names = concerns.map((concern) => concernName(concern, language));
  return <Caution>{fmt(t.caution, { concerns: names.join(t.and) })}</Caution>;
}

const styles = StyleSheet.create({
  caution: {
    marginTop: 12,
    padding: 10,
    borderRadius: Radius.row,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 18,
    backgroundColor: fade(Status.over, 0.1),
  },
});

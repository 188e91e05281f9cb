import { StyleSheet } from 'react-native';

import { concernName } from '@/components/onboarding/steps/concerns';
import { lossTexts } from '@/components/onboarding/steps/texts';
import { useConcerns } from '@/components/onboarding/steps/useConcerns';
import { AppText } from '@/components/ui/AppText';
import { fmt } from '@/constants/i18n';
import { fade, Radius, Status } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import type { BodyAnswers } from '@/lib/onboarding/choices';

/** Style for a short note below a choice. */
export const noteStyle = {
  marginTop: 12,
  padding: 10,
  borderRadius: Radius.row,
  overflow: 'hidden',
  fontSize: 12,
  lineHeight: 18,
} as const;

/** A warning about a choice that is still possible. */
export const Caution = ({ children }: { children: string }) => (
  <AppText tone="warning" style={[noteStyle, styles.caution]}>
    {children}
  </AppText>
);

/**
 * Warns people who should not lose weight on their own. Pregnancy is left out, because the goal page has a warning for
 * it.
 */
export function LossCaution(answers: BodyAnswers) {
  const t = useTexts(lossTexts);
  const language = useLanguage();
  const concerns = useConcerns(answers).filter((concern) => concern !== 'with_child');
  if (concerns.length === 0) return null;
  const names = concerns.map((concern) => concernName(concern, language));
  return <Caution>{fmt(t.caution, { concerns: names.join(t.and) })}</Caution>;
}

const styles = StyleSheet.create({ caution: { backgroundColor: fade(Status.over, 0.1) } });

/*
 * Shows the Continue button under a question and follows the answers of the run to decide whether
 * it can be pressed. What a press does is up to the caller.
 */
import { StyleSheet, View } from 'react-native';

import { useTokens } from '@/components/onboarding/kit';
import { texts } from '@/components/onboarding/texts';
import { useFromAnswers } from '@/components/onboarding/useAnswers';
import { Button } from '@/components/ui/Button';
import { useTexts } from '@/hooks/useTexts';
import type { Run } from '@/lib/onboarding/run';
import { canProceed, type Step } from '@/lib/onboarding/steps';

/** The button below a question. It is disabled until the question is answered. */
export function ContinueBar({ step, run, onPress }: { step: Step; run: Run; onPress: () => void }) {
  const t = useTexts(texts);
  const { border } = useTokens();
  // The wizard's goOn makes the same canProceed check again after the field is left, so a press
  // that gets through on older answers still stops there.
  const answered = useFromAnswers(run, (answers) => canProceed(step, answers));
  return (
    <View style={[styles.bar, { borderColor: border }]}>
      <Button large label={t.continue} endIcon="chevron-right" disabled={!answered} onPress={onPress} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { paddingHorizontal: 24, paddingVertical: 12, borderTopWidth: StyleSheet.hairlineWidth },
});

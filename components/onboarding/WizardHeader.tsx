/*
 * Draws the top of a set-up page: the way back on the left, a title or a question count in the
 * middle, an exit on the right, and a progress bar below. The count and the bar are both worked
 * out from the same question path, which follows the answers of the run, so they change together
 * when an answer adds or removes questions.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { useTokens } from '@/components/onboarding/kit';
import { texts } from '@/components/onboarding/texts';
import { useQuestionPath } from '@/components/onboarding/useAnswers';
import { useExit } from '@/components/onboarding/useExit';
import { AppText } from '@/components/ui/AppText';
import { FitText } from '@/components/ui/FitText';
import { Icon } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { ProgressBar } from '@/components/ui/ProgressBar';
import { BRAND } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import type { Run } from '@/lib/onboarding/run';
import { positionOf, progressOf, type Step, STEP } from '@/lib/onboarding/steps';

/** Titles of the pages that are not questions. They take the place of the question's number. */
const TITLES: Partial<Record<Step, 'terms' | 'signUp' | 'permissions' | 'reminders'>> = {
  [STEP.terms]: 'terms',
  [STEP.signUp]: 'signUp',
  [STEP.permissions]: 'permissions',
  [STEP.reminders]: 'reminders',
};

interface Props {
  step: Step;
  run: Run;
  /** Missing on pages from which there is no way back. */
  onBack?: () => void;
}

/**
 * The arrow and the cross are left out when there is no onBack or no exit, but the boxes around
 * them stay, so the middle keeps its place.
 */
export function WizardHeader({ step, run, onBack }: Props) {
  const t = useTexts(texts);
  const look = useTokens();
  // This can be empty, and then no cross is drawn.
  const exit = useExit();
  const path = useQuestionPath(run);
  // Undefined for a question, which makes the middle show the count, such as "3 / 12".
  const title = TITLES[step];
  // Worked out for titled pages too, but shown only when there is no title.
  const { number, total } = positionOf(step, path);
  return (
    <View>
      <View style={styles.row}>
        <View style={styles.side}>
          {onBack && (
            <Pressable role="button" onPress={onBack} hitSlop={8} style={styles.back}>
              <Icon name="chevron-left" size={13} color={look.sub} />
              <AppText style={[styles.backLabel, { color: look.sub }]}>{t.back}</AppText>
            </Pressable>
          )}
        </View>
        {title ? (
          <FitText role="heading" weight="bold" style={[styles.title, { color: look.text }]}>
            {t[title]}
          </FitText>
        ) : (
          <AppText weight="semiBold" style={[styles.counter, { color: look.sub }]}>
            {`${number} / ${total}`}
          </AppText>
        )}
        <View style={[styles.side, styles.end]}>
          {exit && <IconButton icon="times" size={18} color={look.sub} label={t.exit} onPress={exit} />}
        </View>
      </View>
      <View style={styles.progress}>
        <ProgressBar
          label={t.progress}
          progress={progressOf(step, path)}
          color={BRAND[0]}
          track={look.border}
          height={3}
        />
      </View>
    </View>
  );
}

/**
 * Both sides are at least 64 wide, so the flexible middle is centred even if one side is empty. On
 * a screen 360 wide, the padding takes 32 and the sides 128, which leaves 200 for the title. A
 * back label that needs more than 64 takes it from the middle and shifts it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingHorizontal: 16 },
  side: { minWidth: 64 },
  end: { alignItems: 'flex-end' },
  back: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  backLabel: { fontSize: 14 },
  title: { flex: 1, fontSize: 16, textAlign: 'center' },
  counter: { flex: 1, fontSize: 13, textAlign: 'center' },
  progress: { paddingHorizontal: 20, paddingBottom: 4 },
});

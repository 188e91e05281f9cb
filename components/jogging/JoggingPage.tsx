/*
 * Joins the timer, the daily tally, the list of sessions and the help dialogs on one screen. The
 * useJogging hook supplies the session's state and the day's results as well as the actions, and
 * the page derives from them what to show. Taps go back to the hook, which is handed a function
 * for asking the user about a recent drink or meal. The page itself keeps just the state of its
 * dialogs and of the celebration.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BpmBadge } from '@/components/jogging/BpmBadge';
import { CelebrationBurst } from '@/components/jogging/CelebrationBurst';
import { GuideModal } from '@/components/jogging/GuideModal';
import { outcomeText } from '@/components/jogging/outcome-text';
import { GREEN, PrepWizard } from '@/components/jogging/PrepWizard';
import { PrestartHint } from '@/components/jogging/PrestartHint';
import { Runner } from '@/components/jogging/RunnerFigure';
import { SessionList } from '@/components/jogging/SessionList';
import { texts } from '@/components/jogging/texts';
import { TimerCircle } from '@/components/jogging/TimerCircle';
import { useJogging } from '@/components/jogging/useJogging';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { HeaderButton } from '@/components/ui/IconButton';
import { InfoModal } from '@/components/ui/InfoModal';
import { ScreenHeader } from '@/components/ui/ScreenHeader';
import { fmt } from '@/constants/i18n';
import { Radius, Space } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useGoBack } from '@/hooks/useGoBack';
import { useTexts } from '@/hooks/useTexts';
import { AlwaysLight } from '@/hooks/useTheme';
import { useUnstored } from '@/hooks/useUnstored';
import type { RecentActivity } from '@/lib/jogging/records';
import { CAP_S, FINAL_CAP_S, FINAL_GOAL_S, formatTimer, GOAL_S } from '@/lib/jogging/session';
import { DAILY_SESSIONS } from '@/lib/jogging/tally';
import { isWizardDone } from '@/lib/jogging/wizard';
import { alert } from '@/lib/platform/dialog';

/** Timer for slow jogging on the spot. The page is green in both themes. */
export function JoggingPage() {
  const { user } = useAuthContext();
  // The key mounts a new Page when the user changes, so that open dialogs, the celebration count
  // and the state of the hooks don't carry over to another account.
  return (
    <AlwaysLight>
      <Page key={user?.id} userId={user?.id} />
    </AlwaysLight>
  );
}

/**
 * A component of its own, so that it can be mounted anew by its key and its hooks run inside
 * AlwaysLight.
 */
function Page({ userId }: { userId: string | undefined }) {
  const t = useTexts(texts);
  const goBack = useGoBack();
  const { top, bottom } = useSafeAreaInsets();
  // The session describes the running timer, day holds the tally, the records and the state of
  // saving, and jogging offers the actions and the beat that both runners share.
  const { jogging, session, day } = useJogging(userId);
  // Read once on mount, so the introduction opens by itself until it has been finished or skipped.
  // The help button can open it again at any time.
  const [wizard, setWizard] = useState(() => !isWizardDone());
  const [guide, setGuide] = useState(false);
  /** The number of reached goals whose celebration is over. */
  const [celebrated, setCelebrated] = useState(0);

  const { phase, elapsed } = session;
  // False during the countdown and while paused, which also stills the badge and the final-seconds
  // signals.
  const active = phase === 'running';
  // Stays empty while there is no result to report. Otherwise it holds the props of the result
  // dialog, and its lost flag decides whether saving again is offered.
  const outcome = day.outcome && outcomeText(t, day.outcome, day.tally);
  // True from the countdown until the session is idle again, during saving, and for as long as a
  // lost result is displayed, because leaving then could cost the user the session.
  useUnstored(phase !== 'idle' || day.saving || Boolean(outcome?.lost));

  /** Warns after a recent drink or meal. Resolves to true if the user wants to start anyway. */
  const warn = async ({ hasWater, hasMeal }: RecentActivity): Promise<boolean> => {
    // With both reasons, the connecting word is placed between them, and with one it is left out.
    // At least one flag should be set, or the advice would name no reason.
    const reasons = [hasWater && t.afterWater, hasMeal && t.afterMeal].filter(Boolean).join(t.and);
    const pressed = await alert(t.adviceTitle, fmt(t.advice, { reasons }), [
      { text: t.cancel, style: 'cancel' },
      { text: t.startAnyway, style: 'destructive' },
    ]);
    // The answer is the index of the pressed button: 0 is cancel and 1 is start anyway. Changing
    // the order of the buttons above means changing this number, and any other answer counts as a
    // no.
    return pressed === 1;
  };

  // The timer may run past the goal up to the cap, so the progress is limited to 1. A burst shows
  // while there are more goals than celebrated ones: when goals goes from 0 to 1 it mounts, and
  // onDone sets celebrated to 1, which removes it. Its key is the goal count, so another goal
  // during a burst starts a new one. The stop button is absent during the countdown and stays,
  // marked busy, while saving. Sessions beyond the daily number leave the dots full and keep the
  // trophy.
  return (
    <LinearGradient
      colors={['#bbf7d0', '#6fcf97']}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={[styles.page, { paddingTop: top, paddingBottom: bottom }]}
    >
      <ScreenHeader
        title={t.title}
        onBack={goBack}
        actions={
          <>
            <BpmBadge active={active} />
            <HeaderButton icon="question" label={t.help} onPress={() => setWizard(true)} />
          </>
        }
        style={styles.header}
      />
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.main}>
          {phase === 'prestart' && <PrestartHint />}
          <View style={styles.row}>
            <Runner beat={jogging.beat} mirror={false} active={active} />
            <TimerCircle
              {...session}
              starting={day.starting}
              progress={Math.min(1, elapsed / GOAL_S)}
              displayTime={formatTimer(elapsed)}
              isGoalReached={elapsed >= GOAL_S}
              isFinal10={active && elapsed >= GOAL_S - FINAL_GOAL_S && elapsed < GOAL_S}
              isFinalMax={active && elapsed >= CAP_S - FINAL_CAP_S}
              onPress={() => void jogging.tap(warn)}
            />
            <Runner beat={jogging.beat} mirror active={active} />
          </View>
          {day.goals > celebrated && (
            <CelebrationBurst key={day.goals} onDone={() => setCelebrated(day.goals)} />
          )}
          <View style={styles.tally}>
            <View aria-hidden style={styles.dots}>
              {Array.from({ length: DAILY_SESSIONS }, (_, index) => (
                <View key={index} style={[styles.dot, index < day.tally && styles.done]} />
              ))}
            </View>
            <AppText weight="semiBold">
              {fmt(t.today, { n: day.tally })}
              {day.tally >= DAILY_SESSIONS && ' 🏆'}
            </AppText>
          </View>
          {(active || phase === 'paused' || day.saving) && (
            <Button
              kind="outline"
              label={day.saving ? t.saving : t.stop}
              busy={day.saving}
              onPress={jogging.stop}
              style={styles.stop}
            />
          )}
        </View>
        <SessionList records={day.records} unread={day.unread} onRetry={() => void jogging.loadRecords()} />
        <View style={styles.card}>
          <AppText role="heading" aria-level={2} size="label">
            {t.tip}
          </AppText>
          <AppText size="body">
            {t.tipBefore}
            <AppText weight="bold" tone="success">
              {t.tipDose}
            </AppText>
            {t.tipAfter}
          </AppText>
          <Button label={t.science} icon="book" colors={GREEN} onPress={() => setGuide(true)} />
        </View>
      </ScrollView>

      {wizard && <PrepWizard onDone={() => setWizard(false)} />}
      <GuideModal visible={guide} onClose={() => setGuide(false)} />
      {outcome && (
        <InfoModal
          visible
          {...outcome}
          ctaLabel={t.ok}
          onClose={jogging.closeOutcome}
          onConfirm={outcome.lost ? jogging.saveAgain : undefined}
          confirmLabel={t.saveAgain}
        />
      )}
    </LinearGradient>
  );
}

/**
 * The content grows to at least the height of the screen, which lets the main part take the spare
 * room and centre the timer. Longer content scrolls. The done style comes after dot in the list,
 * so its colour wins.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { borderBottomWidth: 0 },
  content: { flexGrow: 1, gap: Space.m, padding: Space.l },
  main: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: Space.l, minHeight: 300 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  tally: { alignItems: 'center', gap: 6 },
  dots: { flexDirection: 'row', gap: 10 },
  dot: { width: 12, height: 12, borderRadius: 6, backgroundColor: 'rgba(255,255,255,0.6)' },
  done: { backgroundColor: '#16a34a' },
  stop: { minWidth: 180, backgroundColor: 'rgba(255,255,255,0.7)', borderColor: 'rgba(255,255,255,0.9)' },
  card: {
    gap: Space.m,
    padding: Space.l,
    borderRadius: Radius.card,
    backgroundColor: 'rgba(255,255,255,0.85)',
  },
});
